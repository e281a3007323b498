#pragma once

#include "core/types/TutorialStepId.h"

namespace Tutorial::Match {

/// Which of the first run's lessons the player has done, kept in the profile. Whoever quits in the middle goes on with
/// the next one.
class LessonProgress {
public:
    /// The lesson with which the match begins: the first one, but in the first run the first that is not done, or
    /// MatchServeOutro after them all.
    static TutorialStepId Next();
    static void GoOn();
    /// Leaves out all lessons that are still to come, also the one that is going on, and begins the match after them.
    static void SkipToMatch();

    /// Notes that all lessons before this one are done, if the first run is going on.
    static void OnLessonBegins(TutorialStepId id);
};

}  // namespace Tutorial::Match
