#pragma once

#include <optional>

#include "match/referee/NextServeHold.h"
#include "tutorial/match/LessonStep.h"
#include "ui/framework/navigation/IInputProcessor.h"

namespace Tutorial::Match {

/// From here on the player serves. The coach tells how, and sets the task of three good serves.
class ServeIntroStep : public LessonStep, public IInputProcessor {
public:
    static constexpr int ServesToLearn = 3;

    /// Keeps the gamepad from the match. A push of the right stick, which the talk is about, ends the talk as well.
    bool ProcessInput() override;
    bool IgnoresRaycastFilter() const override { return true; }

protected:
    void OnActivated() override;
    void OnDeactivated() override;
    engine::Routine Waiting() override;
    void OnClosing(bool isSkipped) override;
    void OnAfterStepClose(bool isSkipped) override;

private:
    std::optional<NextServeHold> _serveHold;  // until the black screen hides the change of server
};

}  // namespace Tutorial::Match
