#pragma once

#include "match/referee/JudgeEventArgs.h"
#include "tutorial/TutorialBasicStep.h"

namespace Tutorial::Match {

/// Prepares each match with the tutorial's coach for its lessons, and starts the first one. It listens from the login
/// on, and is never opened.
class MatchIntroStep : public TutorialBasicStep {
public:
    /// With `state` the coach serves, nobody misses, and the match screen shows only the buttons for camera and pause.
    /// Without it all that is undone; power shot and agent come back only when the referee offers them for the next
    /// match.
    static void SetJudgeAndCharactersTutorialMatchState(bool state, Character& bottomCharacter,
                                                        Character& topCharacter);

protected:
    void RegisterListener() override;

private:
    static void OnMatchStarting(const MatchStartingEventArgs& start);
    static void OnMatchEnded(const MatchEndEventArgs& end);
    static engine::Routine PrepareMatchTutorial(std::shared_ptr<MatchInfo> match);
    static void StartFirstLesson(::TutorialType tutorialType);
};

}  // namespace Tutorial::Match
