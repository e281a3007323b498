#pragma once

#include <cstdint>

#include "presentation/indicators/ShotCircleUI.h"
#include "tutorial/match/LessonStep.h"

namespace Tutorial::Match {

/// A hint that pauses a training match to explain what has just happened. Each is shown a few times, with some matches
/// in between, unless the player turns it off.
class AdaptiveHintStep : public LessonStep {
protected:
    /// The places in the profile that keep how often the hint was shown, and from which training match on it may be
    /// shown again.
    struct Schedule {
        std::int32_t &ShowCount, &NextMatch;
    };

    void OnMatchEnded() override { DeactivateStep(); }

    /// Pauses the game and opens the explanation. When the player closes it, the step ends and the game goes on.
    void Explain(const std::string& text, ShotCircleGizmoTypes circle, std::string_view source);
    virtual Schedule GetSchedule() const = 0;

private:
    void OnWindowClosed(bool dontDisplayAgain);
};

}  // namespace Tutorial::Match
