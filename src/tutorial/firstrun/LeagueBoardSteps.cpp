// Steps that draw the player's eye to the league board: once in the first run, and again while the player hesitates.

#include "competition/league/LeagueController.h"
#include "core/session/Grid.h"
#include "data/profile/PlayerData.h"
#include "engine/scene/Scene.h"
#include "engine/ui/files/LayoutClass.h"
#include "match/character/model/CharacterBody.h"
#include "match/referee/CharactersManager.h"
#include "presentation/camera/CameraController.h"
#include "presentation/camera/effects/Highlighter.h"
#include "presentation/camera/effects/OutlineEffect.h"
#include "presentation/club/EnviromentController.h"
#include "presentation/club/LeagueBoard.h"
#include "presentation/club/people/ClubMemberCharacter.h"
#include "profile/controller/PlayerController.h"
#include "services/analytics/AnalyticsHelper.h"
#include "tutorial/TutorialManager.h"
#include "tutorial/UserActivityTracker.h"
#include "tutorial/firstrun/MenuCorner.h"
#include "ui/framework/windows/UIManager.h"
#include "ui/framework/windows/WindowWaits.h"
#include "ui/screens/main/MainScreen.h"

namespace Tutorial {
namespace {

class StepTimerObject : public TutorialBasicStep {
    bool FindStepTarget() override { return Grid::ENV->LeagueBoard() != nullptr; }

    engine::Routine Waiting() override {
        const auto& league = Grid::LGU->League;
        const bool isSprint = !league || league->Type == LeagueType::Sprint;
        SetMenuCornerShown(false);
        const WaitForShowing showing(OpenConversationWindow(
            isSprint ? "tutorial.step22.1.main.sprint" : "tutorial.step22.1.main", ConversationLayout::Leagueboard));
        co_await showing;

        SetHighlighting(true);
        _boardHighlighter = &Grid::ENV->LeagueBoard()->Object().Add<Outlining::Highlighter>();
    }

    static void SetHighlighting(bool isOn) {
        if (Grid::ENV->CameraController) Grid::ENV->CameraController->SetHighlightingEnabled(isOn);
    }

    void DoCloseStep(bool) override {
        Utilities::AnalyticsHelper::TutorialStep("LeagueboardIntro");
        SetMenuCornerShown(true);
        if (_boardHighlighter) engine::Destroy(*_boardHighlighter);
        SetHighlighting(false);
    }

    engine::Ref<Outlining::Highlighter> _boardHighlighter;
};
const engine::LayoutClass<StepTimerObject> stepTimerObjectClass{"StepTimerObject"};

/// This step never opens. While it is armed, the league board pulses whenever the player does nothing on the main
/// screen. For players who know the league, the opponent of the quick match pulses instead.
class HighlightLeagueboardStep : public TutorialBasicStep {
    // The league board pulses up to the first number of league matches, the opponent of the quick match from the second
    // one on.
    static constexpr std::int32_t FewMatches = 9, EnoughLeagueMatches = 15;
    // Real seconds.
    static constexpr double IdleBeforeBlink = 3, BetweenBlinks = 20, BlinkLength = 2;

    void RegisterListener() override {
        WhileListening += UI::UIScreen::CurrentScreenChanged.Connect(this, &HighlightLeagueboardStep::OnScreenChanged);
    }

    void OnScreenChanged(const UI::ScreenEventArgs& change) {
        const Data::PlayerStatistics& played = Grid::PLC->PlayerData->Statistics;
        const bool isMainScreen = change.Screen && change.Screen->Id() == Screens::MainScreen::ScreenId;
        const bool hintsLeague = played.LeagueMatchesPlayed <= FewMatches;
        const bool hintsQuickMatch =
            played.LeagueMatchesPlayed >= EnoughLeagueMatches && played.QuickMatchesPlayed <= FewMatches;
        if (!isMainScreen || (!hintsLeague && !hintsQuickMatch)) return DeactivateStep();

        _hintsLeague = hintsLeague;
        ActivateStep();
    }

    void OnActivated() override {
        _nextActivationTime = engine::Time().Real();
        _updates = Every(0.1, 0.5, [this] { UpdateActivity(); });
    }

    void OnDeactivated() override {
        _updates.Stop();
        StopBlinking();
    }

    void UpdateActivity() {
        if (!Grid::PLC->PlayerData || !Grid::ENV->LeagueBoard()) return;
        if (!TutorialManager::IsTutorialComplete || TutorialManager::isOpenedStepsExist()) return;

        const bool isIdle = UserActivityTracker::InactiveTime() > IdleBeforeBlink && !UIManager::IsAnyWindowOpened();
        if (!isIdle) return StopBlinking();
        if (!_highlighter && engine::Time().Real() > _nextActivationTime) Start(Blink());
    }

    engine::Routine Blink() {
        _nextActivationTime = engine::Time().Real() + BetweenBlinks;
        const engine::Component* target = Grid::ENV->LeagueBoard();
        if (!_hintsLeague) {
            const BaseCharacter* opponent = Grid::CHM->ClubMembersCharactersManager().QuickMatchOpponent();
            target = opponent ? opponent->Body() : nullptr;
        }
        if (!target || !Grid::ENV->CameraController) co_return;

        Grid::ENV->CameraController->SetOutlineEnabled(true);
        Grid::ENV->CameraController->SetOutlineMode(Outlining::OutlineMode::Pulse);
        _highlighter = &target->Object().Add<Outlining::Highlighter>();
        co_await engine::RealSeconds{BlinkLength};
        StopBlinking();
    }

    void StopBlinking() {
        if (!_highlighter) return;

        engine::Destroy(*_highlighter);
        if (Grid::ENV->CameraController) Grid::ENV->CameraController->SetOutlineEnabled(false);
    }

    engine::Ref<Outlining::Highlighter> _highlighter;  // exists while something pulses
    engine::Handle _updates;
    double _nextActivationTime = 0;
    bool _hintsLeague = true;
};
const engine::LayoutClass<HighlightLeagueboardStep> highlightLeagueboardStepClass{"HighlightLeagueboardStep"};

}  // namespace
}  // namespace Tutorial
