#pragma once

#include "tutorial/match/LessonStep.h"

namespace Tutorial::Match {

/// Pauses the first toss at its best moment, until the player has swiped into the service box.
class SwipeToServeStep : public LessonStep {
protected:
    engine::Routine Waiting() override;
    bool OnCourtTouching(CourtTouchingEventArgs& touch) override;
    void OnClosing(bool isSkipped) override;
    void OnAfterStepClose(bool isSkipped) override;
};

}  // namespace Tutorial::Match
