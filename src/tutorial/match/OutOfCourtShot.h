#pragma once

#include "match/input/ShotPoint.h"
#include "tutorial/match/AdaptiveHintStep.h"

namespace Tutorial::Match {

/// Shown after a ball has flown out although it was aimed in: the camera goes to the bounce, and a text explains the
/// shot circle.
class OutOfCourtShot : public AdaptiveHintStep {
public:
    /// Swipes and taps each have a text and a schedule. A serve that was not swiped gets no hint.
    void Open(ShotTypes shotType, ShotInputType inputType);

private:
    engine::Routine Waiting() override;
    void OnClosing(bool isSkipped) override;
    Schedule GetSchedule() const override;

    bool _isSwipeHint = false;
};

}  // namespace Tutorial::Match
