// From the club to the first match: what a career is, and the coach who trains for it.

#include "ai/wall/WallAI.h"
#include "core/session/Grid.h"
#include "engine/ui/files/LayoutClass.h"
#include "match/character/model/Character.h"
#include "match/input/gamepad/GamepadControls.h"
#include "match/referee/CharactersManager.h"
#include "match/referee/strike/CharacterGameBehaviour.h"
#include "services/analytics/AnalyticsHelper.h"
#include "tutorial/LessonText.h"
#include "tutorial/StepFindCharacter.h"
#include "tutorial/StepMarkerBasic.h"
#include "tutorial/TutorialManager.h"
#include "tutorial/firstrun/MenuCorner.h"
#include "ui/framework/windows/WindowWaits.h"
#include "ui/player/window/CharacterPreview.h"
#include "ui/player/window/PlayerWindow.h"
#include "ui/screens/main/MainScreen.h"

namespace Tutorial {
namespace {

class CareerIntroStep : public TutorialBasicStep {
    engine::Routine Waiting() override {
        if (auto* screen = Screens::MainScreen::Current()) screen->HideMenu();  // the coach stands in its place
        const WaitForShowing showing(
            OpenConversationWindow("tutorial.career.intro", ConversationLayout::LeftRightBottom));
        co_await showing;
    }

    void OnAfterStepClose(bool isSkipped) override {
        if (!isSkipped) OpenNext(TutorialStepId::CareerSkills);
    }
};
const engine::LayoutClass<CareerIntroStep> careerIntroStepClass{"CareerIntroStep"};

/// Explains the skills, with the player's window behind the text.
class CareerSkillsStep : public TutorialBasicStep {
    engine::Routine Waiting() override {
        SetMenuCornerShown(false);
        auto& talk = OpenConversationWindow("tutorial.career.skills", ConversationLayout::Leagueboard);
        talk.SetNarrow(true);  // the skills lie beside it
        LetThrough(talk);
        const WaitForShowing showing(talk);
        co_await showing;
        _playerWindow = &UI::Player::PlayerWindow::ShowNoFocus();
        UI::Player::CharacterPreview::CloseUp();
    }

    void DoCloseStep(bool) override {
        SetMenuCornerShown(true);
        if (_playerWindow && _playerWindow->IsOpened()) _playerWindow->Close();
    }

    void OnAfterStepClose(bool isSkipped) override {
        if (!isSkipped) OpenNext(TutorialStepId::TrainingSelectCoach);
    }

    engine::Ref<UIWindow> _playerWindow;
};
const engine::LayoutClass<CareerSkillsStep> careerSkillsStepClass{"CareerSkillsStep"};

class StepSelectCoach : public StepFindCharacter {
    Character* GetTargetCharacter() override { return Grid::CHM->OpponentCharacter(); }

    engine::Routine Waiting() override {
        const WaitForShowing showing(
            OpenMessageWindowText(LessonText("tutorial.step11.main", "tutorial.step11.main.keyboard",
                                             "tutorial.step11.main.gamepad", GamepadControls::CoachWindow),
                                  MessageLayout::TopRight, MessageButtons::None));
        co_await showing;
    }

    bool ProcessInput() override { return ClickTargetWith(GamepadControls::CoachWindow); }

    void DoCloseStep(bool isSkipped) override {
        Utilities::AnalyticsHelper::TutorialStep("OpenCoachWindow");
        StepFindCharacter::DoCloseStep(isSkipped);
    }
};
const engine::LayoutClass<StepSelectCoach> stepSelectCoachClass{"StepSelectCoach"};

/// Starts the first match, in which the coach returns every ball like a wall, by turns to the left and to the right.
class StepCoachTraining : public StepMarkerBasic {
    void DoOpenStep() override {
        StepMarkerBasic::DoOpenStep();
        Character& coach = *Grid::CHM->OpponentCharacter();
        coach.SetCommander(CommanderTypes::WallAI);
        coach.WallAI->SetChooseDetermenisticActions(true);
        coach.GameBehaviour()->IsUseShotCircle = false;
    }

    void DoCloseStep(bool isSkipped) override {
        Utilities::AnalyticsHelper::TutorialStep("StartMatch");
        StepMarkerBasic::DoCloseStep(isSkipped);
    }
};
const engine::LayoutClass<StepCoachTraining> stepCoachTrainingClass{"StepCoachTraining"};

}  // namespace
}  // namespace Tutorial
