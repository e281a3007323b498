#pragma once

#include "core/types/TutorialStepId.h"

namespace Hints {

/// Keeps the coach from repeating himself. He speaks of a subject, which is known by the first step of its hint, at
/// most once an evening, and not for a week once the player has let it pass twice. This outlasts the game's end.
class HintPauses {
public:
    static bool IsPausing(TutorialStepId subject);
    /// Whether he has suggested something this evening, which is enough. To remind the player of rewards and skill
    /// points that lie there does not count.
    static bool HasSuggested();
    /// The coach speaks of it now. Unless the player follows, it counts as passed over.
    static void OnSaid(TutorialStepId subject);
    static void OnFollowed(TutorialStepId subject);
};

}  // namespace Hints
