#include "tutorial/match/TutorialBasicStepForButton.h"

#include "core/session/Grid.h"
#include "engine/base/Format.h"
#include "match/referee/Judge.h"
#include "profile/controller/PlayerController.h"
#include "ui/screens/match/MatchScreen.h"
#include "ui/screens/match/controls/MatchActionButton.h"

namespace Tutorial::Match {

void TutorialBasicStepForButton::RegisterListener() {
    const auto onStart = [this](const MatchStartEventArgs& start) { OnMatchStarted(start.Matchtype); };
    WhileListening += Judge::MatchStart_E.Connect(onStart);
    WhileListening += Judge::MatchRestartedEvent.Connect(onStart);
}

void TutorialBasicStepForButton::OnMatchStarted(MatchTypes type) {
    const bool isKnown = Grid::PLC->IsTutorialStepDisabled(static_cast<std::int32_t>(StepId()));
    if (type == MatchTypes::Training && !isKnown) ActivateStep();
}

void TutorialBasicStepForButton::OnActivated() {
    const auto* screen = Screens::MatchScreen::Current();
    if (!screen)
        throw engine::Exception(engine::Format("Tutorial step '{0}' can be opened only in match mode", StepName()));

    LessonStep::OnActivated();
    WhileArmed += ButtonOf(*screen).OnClick.Connect([this] { OpenStepRequest(); });
}

void TutorialBasicStepForButton::OnMatchEnded() {
    const bool wasOpened = IsStepOpened();
    DeactivateStep();
    if (wasOpened) DisableStep(/*saveImmediately*/ true);
}

void TutorialBasicStepForButton::OnClosing(bool) {
    DisableStepRequest();
}

}  // namespace Tutorial::Match
