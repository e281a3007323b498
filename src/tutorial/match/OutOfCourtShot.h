#pragma once

#include "match/input/ShotPoint.h"
#include "tutorial/match/AdaptiveHintStep.h"

namespace Tutorial::Match {

/// After a shot that was aimed in and flew out: the camera goes to the bounce, and the shot circle is explained.
class OutOfCourtShot : public AdaptiveHintStep {
public:
    /// Swipes and taps have a text and a schedule of their own. A serve that was not swiped gets no hint.
    void Open(ShotTypes shotType, ShotInputType inputType);

private:
    engine::Routine Waiting() override;
    void OnClosing(bool isSkipped) override;
    Schedule GetSchedule() const override;

    bool _isSwipeHint = false;
};

}  // namespace Tutorial::Match
