#pragma once

#include <optional>

#include "match/referee/NextServeHold.h"
#include "tutorial/match/LessonStep.h"
#include "ui/framework/navigation/IInputProcessor.h"

namespace Tutorial::Match {

/// The coach explains why to run back after a shot, and what the player is to do.
class RecoveryMovementIntroStep : public LessonStep, public IInputProcessor {
public:
    static constexpr int RecoveriesToLearn = 3;

    /// Keeps the gamepad from the match.
    bool ProcessInput() override { return true; }
    bool IgnoresRaycastFilter() const override { return true; }

protected:
    void OnActivated() override;
    void OnDeactivated() override;
    engine::Routine Waiting() override;
    void OnClosing(bool isSkipped) override;
    void OnAfterStepClose(bool isSkipped) override;

private:
    std::optional<NextServeHold> _serveHold;  // kept until the screen is black
};

}  // namespace Tutorial::Match
