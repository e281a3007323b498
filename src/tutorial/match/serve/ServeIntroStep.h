#pragma once

#include <optional>

#include "match/referee/NextServeHold.h"
#include "tutorial/match/LessonStep.h"
#include "ui/framework/navigation/IInputProcessor.h"

namespace Tutorial::Match {

/// The coach explains the serve, and asks for three good ones. From here on the player serves.
class ServeIntroStep : public LessonStep, public IInputProcessor {
public:
    static constexpr int ServesToLearn = 3;

    /// Keeps the gamepad from the match. A push of the right stick, which the coach has just explained, also closes the
    /// talk.
    bool ProcessInput() override;
    bool IgnoresRaycastFilter() const override { return true; }

protected:
    void OnActivated() override;
    void OnDeactivated() override;
    engine::Routine Waiting() override;
    void OnClosing(bool isSkipped) override;
    void OnAfterStepClose(bool isSkipped) override;

private:
    std::optional<NextServeHold> _serveHold;  // kept until the change of server is hidden by the black screen
};

}  // namespace Tutorial::Match
