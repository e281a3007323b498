#pragma once

#include "tutorial/match/LessonStep.h"

namespace Tutorial::Match {

/// The player learns to toss the ball with a swipe. Any other way to toss it also completes the step.
class SwipeToTossStep : public LessonStep {
protected:
    void DoOpenStep() override;
    void OnClosing(bool isSkipped) override;
    void OnAfterStepClose(bool isSkipped) override;
};

}  // namespace Tutorial::Match
