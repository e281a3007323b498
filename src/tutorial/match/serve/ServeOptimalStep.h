#pragma once

#include "tutorial/match/LessonStep.h"
#include "ui/framework/navigation/IInputProcessor.h"

namespace Tutorial::Match {

/// The first toss stands still at its best moment, until the player has tapped into the service box or pressed the
/// gamepad's right trigger.
class ServeOptimalStep : public LessonStep, public IInputProcessor {
public:
    /// Lets through what the lesson asks for, and nothing else: first the aiming, then the strike.
    bool ProcessInput() override;
    bool IgnoresRaycastFilter() const override { return true; }

protected:
    bool BlockGamepadInputOnWaiting() const override { return false; }
    engine::Routine Waiting() override;
    void OnClosing(bool isSkipped) override;
    void OnAfterStepClose(bool isSkipped) override;

private:
    bool _isReady = false;  // the hand is up, and the strike is awaited
};

}  // namespace Tutorial::Match
