#pragma once

#include "tutorial/TutorialManager.h"

namespace Tutorial {

/// The steps that other parts of the game open, named by what they teach.
class TutorialSteps {
public:
    static TutorialBasicStep* SelectLanguage() { return Find(TutorialStepId::SelectLanguage); }
    static TutorialBasicStep* MatchChooseTapOrSwipe() { return Find(TutorialStepId::MatchTapSwipe); }
    static TutorialBasicStep* MatchShots() { return Find(TutorialStepId::MatchSwipeShots); }
    static TutorialBasicStep* TargetPractice() { return MatchShots(); }
    static TutorialBasicStep* MatchSwipeTiming() { return Find(TutorialStepId::MatchSwipeTiming); }
    static TutorialBasicStep* MatchLob() { return Find(TutorialStepId::MatchLob); }
    static TutorialBasicStep* OutOfCourtShot() { return Find(TutorialStepId::OutOfCourtShot); }
    static TutorialBasicStep* DifficultShot() { return Find(TutorialStepId::DifficultShot); }

private:
    static TutorialBasicStep* Find(TutorialStepId id) { return TutorialManager::Instance->GetStepWithId(id); }
};

}  // namespace Tutorial
