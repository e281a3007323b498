#pragma once

#include "tutorial/match/LessonStep.h"
#include "ui/framework/navigation/IInputProcessor.h"

namespace Tutorial::Match {

/// Pauses the first toss at its best moment, until the player has tapped into the service box or pressed the gamepad's
/// right trigger.
class ServeOptimalStep : public LessonStep, public IInputProcessor {
public:
    /// Lets the match get only the gamepad's input that the lesson asks for: first the aiming, then the strike.
    bool ProcessInput() override;
    bool IgnoresRaycastFilter() const override { return true; }
    bool OnlyHoldsBack() const override { return true; }

protected:
    bool BlockGamepadInputOnWaiting() const override { return false; }
    engine::Routine Waiting() override;
    void OnClosing(bool isSkipped) override;
    void OnAfterStepClose(bool isSkipped) override;

private:
    bool _isReady = false;  // the hand is shown, and the player is to strike
};

}  // namespace Tutorial::Match
