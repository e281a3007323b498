#include "core/session/match/PreMatch.h"

#include "ai/assistant/AssistantAI.h"
#include "ai/knowledge/ACLSManager.h"
#include "ai/knowledge/RefManager.h"
#include "backend/knowledge/LoadKnowledgeTasks.h"
#include "competition/league/LeagueController.h"
#include "core/diagnostics/BackendLog.h"
#include "core/diagnostics/Log.h"
#include "core/runtime/AutobugAssertation.h"
#include "core/session/Grid.h"
#include "core/session/SessionController.h"
#include "core/session/match/Curtain.h"
#include "core/session/match/LoadOpponentDataTask.h"
#include "core/session/match/MatchSimulation.h"
#include "data/catalogue/CoachInfo.h"
#include "engine/base/DateTime.h"
#include "match/character/model/Character.h"
#include "match/referee/CharactersManager.h"
#include "match/referee/Judge.h"
#include "presentation/camera/CameraController.h"
#include "presentation/club/EnviromentController.h"
#include "presentation/club/people/ClubViewActivity.h"
#include "profile/controller/PlayerController.h"
#include "tutorial/TutorialPointer.h"
#include "ui/framework/blocking/BlackScreen.h"
#include "ui/framework/views/UIController.h"
#include "ui/framework/windows/UIManager.h"
#include "ui/framework/windows/WindowWaits.h"
#include "ui/menus/dialogs/ServerErrorWindow.h"
#include "ui/screens/match/MatchScreen.h"
#include "ui/screens/results/PreMatchScreen.h"
#include "ui/screens/start/LoadingScreen.h"

namespace Session {
namespace {

// How long the parts of the introduction take. The first two are real time, the others game time.
constexpr double FirstLookSeconds = 1, ClubViewSeconds = 1, PlayerCloseUpSeconds = 2, LastBreathSeconds = 1;

using TaskStarter = std::function<Networking::NetworkTaskPtr<>()>;

/// None if the match costs nothing.
Networking::NetworkTaskPtr<> PayForMatch(const std::shared_ptr<MatchInfo>& match, const LeagueFixtures* fixture) {
    PlayerController& player = *Grid::PLC;
    switch (match->Type) {
        case MatchTypes::League: return player.StartFixtureAsync(match, *fixture);
        case MatchTypes::Tournament: return player.StartTournamentMatchAsync(match, *fixture);
        case MatchTypes::Quick: return player.StartQuickMatchAsync(match);
        case MatchTypes::Friendly: return player.StartFriendlyMatchAsync(match);
        case MatchTypes::Training: return player.StartTrainingAsync(match);
        case MatchTypes::Tutorial: return match->IsFirstTutorialMatch ? player.StartTrainingAsync(match) : nullptr;
        default: return nullptr;
    }
}

/// Each task starts only if the one before has succeeded, so the player does not pay for a match that cannot be loaded.
std::vector<TaskStarter> LoadingTasks(std::shared_ptr<MatchInfo> match, std::shared_ptr<LeagueFixtures> fixture) {
    using namespace Networking::Tasks;
    using Networking::StartTask;

    const auto agent = [] { return Grid::PLC->PlayerData->Agent.value_or(Data::PlayerAgent()); };
    return {
        [=] { return StartTask<LoadOpponentDataTask>(match); },
        [=] { return Grid::ACLS->LoadAclsDataAsync(agent()); },
        [=] { return Grid::RefLog->LoadRefLogAsync(agent()); },
        [=] {
            return StartTask<LoadPlayerKnowledgeTask>(agent(), Grid::CHM->PlayerCharacter(), match->PlayerData->Name);
        },
        [=] { return StartTask<LoadOpponentKnowledgeTask>(Grid::CHM->OpponentCharacter(), match); },
        [=] { return PayForMatch(match, fixture.get()); },
    };
}

bool IsAgainstAnotherPlayer(MatchTypes type) {
    using enum MatchTypes;
    return type == League || type == Friendly || type == Quick || type == Tournament;
}

}  // namespace

bool PreMatch::IsRunning() const {
    return _loadDataCoroutine.IsRunning() || _preMatchCoroutine.IsRunning() || _startMatchCoroutine.IsRunning();
}

void PreMatch::StartMatchEx(std::shared_ptr<LeagueFixtures> fixture) {
    AutobugAssertation::IsNotNull(Grid::SEC->CurrentMatch, "Current match is null!");
    BackendLog::Send(LogEvent::preMatch, "prepare start match");

    if (TutorialPointer::Instance && TutorialPointer::Instance->IsVisible()) {
        Grid::BugReporter->SendAutoReport("Tutorial pointer is visible during the match!");
        TutorialPointer::Instance->Hide();
    }
    if (Grid::SEC->CurrentMatch->Type == MatchTypes::Friendly) {
        Grid::CHM->ClubMembersCharactersManager().DestoryClubMembersAndQuickMatchOpponent();
    }
    _loadDataCoroutine = Start(LoadDataThenAnimateCoroutine(std::move(fixture)));
}

engine::Routine PreMatch::LoadDataThenAnimateCoroutine(std::shared_ptr<LeagueFixtures> fixture) {
    const std::shared_ptr<MatchInfo> match = Grid::SEC->CurrentMatch;
    if (match->Type == MatchTypes::Training) co_await FadeToLoadingScreen();

    UI::FullScreenBlocker blocker("Load opponent data and knowledge");
    const std::vector<TaskStarter> steps = LoadingTasks(match, fixture);
    for (const TaskStarter& start : steps) {
        const Networking::NetworkTaskPtr<> task = start();
        if (!task) continue;

        co_await WaitWithRetries(task);
        if (!task->HasSucceeded()) {
            UIManager::ShowErrorMessage(task->ErrorCode(), task->ErrorMessage());
            co_return;
        }
    }
    DressCharacters();
    blocker.Dispose();

    BackendLog::Send(LogEvent::preMatch, "start pre match animation");
    Screens::PreMatchScreen::Show(*match);
    LoadingScreen::Hide();
    Grid::CHM->ClubMembersCharactersManager().DestoryClubMembersAndQuickMatchOpponent();
    if (match->IsDisplayPreMatchAnimation) {
        _preMatchCoroutine = Start(PreMatchCoroutineNewUI());
    } else {
        _startMatchCoroutine = Start(StartMatchCoroutine());
    }
}

engine::Routine PreMatch::WaitWithRetries(Networking::NetworkTaskPtr<> task) {
    for (int attempt = 1;; ++attempt) {
        co_await task;
        const bool isFinal = SessionController::ErrorRequiresGameReloading(task->ErrorCode());
        if (isFinal || !task->CanRestart() || attempt == MaxAttempts) co_return;

        auto& window = UIManager::Open<UI::ServerErrorWindow>(UI::ServerErrorWindow::WindowName, /*closeOthers*/ false);
        window.Init(Networking::ErrorCode::ConnectionError, task->ErrorMessage(), /*reloadGame*/ false,
                    /*allowCancel*/ false);
        const WaitForClosing closing(window);
        co_await closing;

        Grid::SEC->SetGamePaused(false);
        task->Restart();
    }
}

void PreMatch::DressCharacters() {
    AutobugAssertation::IsNotNull(Grid::SEC->CurrentMatch, "CurrentMatch != null");
    const MatchInfo& match = *Grid::SEC->CurrentMatch;
    Character& player = *Grid::CHM->PlayerCharacter();
    Character& opponent = *Grid::CHM->OpponentCharacter();

    player.AssistantAI()->SetActive(match.Type == MatchTypes::Training, match);
    opponent.AssistantAI()->SetActive(false, match);

    for (PlayerData* side : {match.PlayerData.get(), match.OpponentData.get()}) {
        side->PlayerCharacterParams.LeagueLevel = side->LeagueLevel;
    }
    player.SetPlayerData(match.PlayerData);
    opponent.SetPlayerData(match.OpponentData);
    if (match.SelectedCoach) {
        opponent.SetBody(match.SelectedCoach->BodyType);
    } else {
        SessionController::SetupCharacter(opponent, *match.OpponentData);
    }
    opponent.CombineBody();

    if (IsAgainstAnotherPlayer(match.Type)) {
        ClubViewActivity::PlayLeaguePreMatchAnimations();
    } else {
        Grid::CHM->ClubViewActivity->PlayPreMatchAnimations();
    }
}

engine::Routine PreMatch::PreMatchCoroutineNewUI() {
    const engine::Handle fade = UI::BlackScreen::AnimateFadeOutTransition();
    co_await fade;
    co_await engine::RealSeconds{FirstLookSeconds};

    if (Grid::SEC->CurrentMatch->Type == MatchTypes::League) {
        Grid::ENV->CameraController->MoveToClubView();
        co_await engine::RealSeconds{ClubViewSeconds};
    }
    Grid::ENV->CameraController->MoveToCharacterCenter(*Grid::CHM->PlayerCharacter());
    co_await engine::Seconds{PlayerCloseUpSeconds};
    Grid::ENV->CameraController->MoveToCharacterCenter(*Grid::CHM->OpponentCharacter());
    co_await engine::Seconds{PlayerCloseUpSeconds};

    _startMatchCoroutine = Start(StartMatchCoroutine());
}

void PreMatch::BreakPreMatchAnim() {
    if (!_preMatchCoroutine.IsRunning()) return;

    _preMatchCoroutine.Stop();
    AutobugAssertation::IsNotNull(Grid::SEC->CurrentMatch, "Current match is null!");
    _startMatchCoroutine = Start(StartMatchCoroutine());
}

engine::Routine PreMatch::StartMatchCoroutine() {
    SessionController& session = *Grid::SEC;
    const std::shared_ptr<MatchInfo> match = session.CurrentMatch;
    AutobugAssertation::IsNotNull(match, "CurrentMatch must exist!");
    if (Grid::JDG->IsMatchPlaying()) {
        Grid::BugReporter->SendAutoReport("Start Match Second Time", DebugUtility::ExtractStackTrace());
        co_return;
    }

    BackendLog::Send(LogEvent::preMatch, "end pre match animation");
    Grid::JDG->InitializeMatch(match);
    if (match->Type == MatchTypes::Training) Grid::LGU->StartTrainingMatch(MatchTypes::Training);
    if (match->IsDisplayPreMatchAnimation) co_await engine::Seconds{LastBreathSeconds};

    MatchSimulation::SetSimulationSettings(true);
    session.ArcadeGamemodeController.OnMatchEnter(match->Type, Grid::PLC->Hints());
    AutobugAssertation::IsNotNull(session.CurrentMatch, "CurrentMatch must exist!");
    Screens::MatchScreen::Show(match);
    Grid::ENV->InitCourtView(match->Type);
    Grid::CHM->SetCourtState();
    Grid::UI->ShowView(UIViewTypes::Court);

    match->RngSeed = static_cast<std::int32_t>(engine::DateTime::Now().Ticks());
    Grid::JDG->StartMatch(match, Grid::CHM->PlayerCharacter(), Grid::CHM->OpponentCharacter());
}

}  // namespace Session
