#pragma once

#include "tutorial/match/LessonStep.h"

struct CourtTouchEventArgs;

namespace Tutorial::Match {

/// The player learns to toss the ball, with a tap in front of the server or with the gamepad's right stick.
class ServeSetPointStep : public LessonStep {
protected:
    void DoOpenStep() override;
    bool OnCourtTouching(CourtTouchingEventArgs& touch) override;
    void OnClosing(bool isSkipped) override;
    void OnAfterStepClose(bool isSkipped) override;

private:
    void OnCourtTouched(const CourtTouchEventArgs& tap);
};

}  // namespace Tutorial::Match
