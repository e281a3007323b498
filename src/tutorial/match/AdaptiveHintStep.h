#pragma once

#include <cstdint>

#include "presentation/indicators/ShotCircleUI.h"
#include "tutorial/match/LessonStep.h"

namespace Tutorial::Match {

/// A hint that stops a training match to explain what has just happened. Each is shown a few times, with some matches
/// in between, and no more once the player says so.
class AdaptiveHintStep : public LessonStep {
protected:
    /// Where the profile keeps how often the hint was shown, and from which training match on it may show again.
    struct Schedule {
        std::int32_t &ShowCount, &NextMatch;
    };

    void OnMatchEnded() override { DeactivateStep(); }

    /// The game stands until the player has closed the window, and the step closes with it.
    void Explain(const std::string& text, ShotCircleGizmoTypes circle, std::string_view source);
    virtual Schedule GetSchedule() const = 0;

private:
    void OnWindowClosed(bool dontDisplayAgain);
};

}  // namespace Tutorial::Match
