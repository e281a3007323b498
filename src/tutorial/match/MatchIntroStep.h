#pragma once

#include "match/referee/JudgeEventArgs.h"
#include "tutorial/TutorialBasicStep.h"

namespace Tutorial::Match {

/// Turns each match with the tutorial's coach into a lesson, and starts the first exercise of its kind. It listens from
/// the login on and is never opened.
class MatchIntroStep : public TutorialBasicStep {
public:
    /// On: the coach serves, nobody misses, and of the match screen's buttons only camera and pause are there. Off
    /// gives it all back; power shot and agent stay away until the referee offers them for the next match.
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
