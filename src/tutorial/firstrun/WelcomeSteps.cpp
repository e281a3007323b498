// The first steps of a new player: language, greeting, name, and a look round the club.

#include "core/diagnostics/Log.h"
#include "core/runtime/CoroutineRunner.h"
#include "core/session/Grid.h"
#include "engine/animation/Animator.h"
#include "engine/math/Random.h"
#include "engine/scene/Scene.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/events/EventSystem.h"
#include "engine/ui/files/LayoutClass.h"
#include "match/character/model/Character.h"
#include "match/character/model/CharacterBody.h"
#include "match/referee/CharactersManager.h"
#include "presentation/camera/CameraController.h"
#include "presentation/camera/effects/Highlighter.h"
#include "presentation/club/ClubBuilding.h"
#include "presentation/club/EnviromentController.h"
#include "presentation/club/LeagueBoard.h"
#include "profile/controller/PlayerController.h"
#include "services/analytics/AnalyticsHelper.h"
#include "services/analytics/FacebookUtility.h"
#include "services/social/ISocialService.h"
#include "tutorial/LessonText.h"
#include "tutorial/TutorialManager.h"
#include "ui/framework/blocking/BlackScreen.h"
#include "ui/framework/blocking/FullScreenBlocker.h"
#include "ui/framework/fields/TextFields.h"
#include "ui/framework/texts/SelectLanguageWindow.h"
#include "ui/framework/windows/UIManager.h"
#include "ui/framework/windows/WindowWaits.h"
#include "ui/player/person/NewCharWindow.h"
#include "ui/screens/start/LoadingScreen.h"

using Utilities::AnalyticsHelper;

namespace Tutorial {
namespace {

class SelectLanguageStep : public TutorialBasicStep {
    void OnActivated() override {
        WhileArmed +=
            EnviromentController::ClubLoaded.Connect([this](const EnviromentController::ClubLoadedEventArgs& club) {
                if (club.IsFirstTime) OpenStepRequest();
            });
    }

    void DoOpenStep() override {
        WhileOpen += UI::SelectLanguageWindow::Show().Closed.Connect([this] { CloseStepRequest(); });
    }

    void DoCloseStep(bool) override { AnalyticsHelper::TutorialStep("SelectLanguage"); }
    void OnAfterStepClose(bool) override { DeactivateStep(); }
};
const engine::LayoutClass<SelectLanguageStep> selectLanguageStepClass{"SelectLanguageStep"};

class StepCouchIntro : public TutorialBasicStep {
    engine::Routine Waiting() override {
        const std::string name = Grid::Social().IsAuthenticated() ? Grid::Social().UserName() : "";
        if (!name.empty() && UIManager::FontHasCharacters(name)) {
            const auto preset = Grid::PLC->SetPlayerNameAsync(name);
            co_await preset;  // if the name is refused, the next step asks for another
        }
        auto& talk = UI::Tutorial::TutorialConversationWindow::ShowWithControls(
            ConversationLayout::LeftRightBottom,
            {LessonText("tutorial.step0.main", "tutorial.step0.main", "tutorial.step0.main.gamepad")});
        WhileOpen += talk.Closed.Connect([this] { CloseStepRequest(); });
        const WaitForShowing showing(talk);
        co_await showing;
    }

    void DoCloseStep(bool isSkipped) override {
        AnalyticsHelper::TutorialStep("Intro");
        TutorialBasicStep::DoCloseStep(isSkipped);
    }
};
const engine::LayoutClass<StepCouchIntro> stepCouchIntroClass{"StepCouchIntro"};

/// Asks for a name. There is no keyboard on the screen, so while a gamepad leads, the field proposes a name.
class StepUserName : public TutorialBasicStep {
    void DoOpenStep() override {
        WhileOpen += PlayerController::PlayerNameChanged.Connect(
            [this] { Utilities::CoroutineRunner::StartCoroutine(GoHome(this)); });
        TutorialManager::Instance->ActivateStep(TutorialStepId::ShowGameControls);

        auto& window = UIManager::Open<UI::Player::NewCharWindow>("NewCharWindow", /*closeOthers*/ false);
        SpeakThrough(window);
        _nameField = window.Object().GetInChildren<UI::RTLInputField>();
        _okButton = &window.OkButton();
        WhileOpen += _okButton->Clicked_E.Connect([this] { _wasSent = true; });
        TutorialBasicStep::DoOpenStep();
    }

    void OnUpdate() override {
        const bool wasRefused = _wasSent && !UI::FullScreenBlocker::IsActive();
        if (wasRefused) _wasSent = false;
        if (!_nameField || !JoystickInputController::IsGamepadActive()) return;

        if (wasRefused || _nameField->Get().empty()) {
            _nameField->SetOriginalText(engine::Format("Player{0}", engine::Random::Cosmetic.Range(1000, 10000)));
        } else if (_nameField->IsEditing() && _okButton->IsInteractable()) {
            engine::EventSystem::Current().Select(&_okButton->Object());  // so that the gamepad's A accepts the name
        }
    }

    void DoCloseStep(bool isSkipped) override {
        FacebookUtility::LogTutorialNameChosen(Grid::PLC->PlayerData->Name);
        TutorialBasicStep::DoCloseStep(isSkipped);
    }

    /// When the club has loaded, the next step opens. A static routine, because this step's object is inactive long
    /// before that.
    static engine::Routine GoHome(engine::Ref<StepUserName> step) {
        Grid::PLC->SaveHintsData();  // a player who quits from now on is asked at the next start whether to go on
        const auto home = Grid::ENV->LoadPlayerHomeLocation();
        for (const Character* character : {Grid::CHM->PlayerCharacter(), Grid::CHM->OpponentCharacter()}) {
            character->Body()->Animator().Rebind();
            character->Body()->Animator().Update(engine::Clock::Step);
        }
        Grid::CHM->SetClubState();
        step->CloseStepRequest();
        AnalyticsHelper::TutorialStep("EnterName");

        co_await home;
        LoadingScreen::Hide();
        const engine::Handle fade = UI::BlackScreen::AnimateFadeOutTransition();
        co_await fade;
    }

    engine::Ref<UI::RTLInputField> _nameField;
    engine::Ref<engine::Button> _okButton;
    bool _wasSent = false;
};
const engine::LayoutClass<StepUserName> stepUserNameClass{"StepUserName"};

/// Tells what can be clicked in the club, with an outline round each thing.
class StepControlGame : public TutorialBasicStep {
    void OnActivated() override {
        WhileArmed +=
            EnviromentController::ClubLoaded.Connect([this](const EnviromentController::ClubLoadedEventArgs& club) {
                if (!club.IsFirstTime) OpenStepRequest();
            });
    }

    void DoOpenStep() override {
        OpenConversationWindowText(
            ConversationLayout::Right,
            {LessonText("tutorial.step0.2.main", "tutorial.step0.2.main.keyboard", "tutorial.step0.2.main.gamepad")})
            .SetWindowHeight(TextHeight);
        if (Grid::ENV->CameraController) Grid::ENV->CameraController->SetHighlightingEnabled(true);
        Highlight(Grid::CHM->PlayerCharacter()->Body(), "player");
        Highlight(Grid::CHM->OpponentCharacter()->Body(), "coach");
        Highlight(Grid::ENV->LeagueBoard(), "LeagueBoard");
        Highlight(Grid::ENV->ClubBuilding(), "ClubBuilding");
        TutorialBasicStep::DoOpenStep();
    }

    void Highlight(const engine::Component* target, std::string_view name) {
        if (target) {
            _highlighters.push_back(&target->Object().Add<Outlining::Highlighter>());
        } else {
            Grid::BugReporter->SendAutoReport(engine::Format("There is no {0} in into Controls step", name));
        }
    }

    void DoCloseStep(bool isSkipped) override {
        AnalyticsHelper::TutorialStep("Controls");
        if (Grid::ENV->CameraController) Grid::ENV->CameraController->SetHighlightingEnabled(false);
        for (const auto& highlighter : std::exchange(_highlighters, {})) {
            if (highlighter) engine::Destroy(*highlighter);
        }
        TutorialBasicStep::DoCloseStep(isSkipped);
    }

    void OnAfterStepClose(bool) override { DeactivateStep(); }

    static constexpr float TextHeight = 72;

    std::vector<engine::Ref<Outlining::Highlighter>> _highlighters;
};
const engine::LayoutClass<StepControlGame> stepControlGameClass{"StepControlGame"};

}  // namespace
}  // namespace Tutorial
