#include "core/session/match/MatchStarter.h"

#include "competition/league/LeagueController.h"
#include "core/runtime/AutobugAssertation.h"
#include "core/session/Grid.h"
#include "core/session/SessionController.h"
#include "core/session/match/Curtain.h"
#include "core/session/match/MatchDescriptions.h"
#include "core/session/match/PreMatch.h"
#include "data/catalogue/LocationInfo.h"
#include "data/profile/PlayerData.h"
#include "match/character/model/Character.h"
#include "match/referee/CharactersManager.h"
#include "match/referee/Judge.h"
#include "presentation/camera/CameraController.h"
#include "presentation/club/EnviromentController.h"
#include "presentation/quality/FPSCounter.h"
#include "ui/framework/blocking/FullScreenBlocker.h"
#include "ui/framework/windows/UIManager.h"
#include "ui/player/panels/CharacterPanels.h"
#include "ui/screens/start/LoadingScreen.h"

namespace Session {
namespace {

constexpr double FastTestDelay = 3;  // seconds of game time

}  // namespace

/// The current match does not help here, because it stays set after a failed start.
bool MatchStarter::MayStart() const {
    if (!_preloadMatchRoutine.IsRunning() && !Grid::SEC->PreMatch().IsRunning()) return true;

    Grid::BugReporter->SendAutoReport("A match is already being started");
    return false;
}

void MatchStarter::StartHere(std::shared_ptr<MatchInfo> match) {
    FPSCounter::RestartAverageFPSMeasurment();
    Grid::SEC->CurrentMatch = std::move(match);
    Grid::SEC->PreMatch().StartMatchEx(/*fixture*/ nullptr);
}

// In another club

void MatchStarter::StartLeagueMatch(Fixture fixture) {
    AutobugAssertation::IsNotNull(fixture, "leagueFixture cannot be null");
    if (MayStart()) _preloadMatchRoutine = Start(StartLeagueMatchRoutine(std::move(fixture)));
}

engine::Routine MatchStarter::StartLeagueMatchRoutine(Fixture fixture) {
    const auto match = Grid::SEC->CurrentMatch = Describe::League(*fixture);
    Grid::SEC->OnLevelLoadedAction = [this, fixture] { StartLeagueMatchOnLoad(fixture); };

    co_await FadeToLoadingScreen();
    co_await Grid::ENV->LoadClubSceneCoroutine(*match->Location());
}

void MatchStarter::StartLeagueMatchOnLoad(const Fixture& fixture) {
    FPSCounter::RestartAverageFPSMeasurment();
    const auto opponentData = Grid::SEC->CurrentMatch->OpponentData;
    Grid::LGU->StartLeagueMatch(fixture);

    // The club has been loaded with its coach, who must not be seen in place of the opponent.
    Character& opponent = *Grid::CHM->OpponentCharacter();
    opponent.DressAfter(*opponentData);
    Grid::CHM->CharacterSkillMenuAnimation(opponent, /*takeRacquet*/ true, ClubViewAnimations::Waiting);

    Grid::SEC->PreMatch().StartMatchEx(fixture);
}

void MatchStarter::StartTournamentMatch(Fixture fixture) {
    if (MayStart()) _preloadMatchRoutine = Start(TravelAndStart(Describe::Tournament(*fixture), fixture));
}

void MatchStarter::StartQuickMatch(const Networking::Messages::GetUserDataResponse& opponentData, bool forAds) {
    AutobugAssertation::IsNotNull(opponentData.UserData, "opponentData != null");
    if (!MayStart()) return;

    CharacterPanels::ShowQuickMatchText(false);
    Grid::JDG->PlayTiebreakOnly = true;
    _preloadMatchRoutine = Start(TravelAndStart(Describe::Quick(opponentData.UserData, forAds), /*fixture*/ nullptr));
}

engine::Routine MatchStarter::TravelAndStart(std::shared_ptr<MatchInfo> match, Fixture fixture) {
    Grid::SEC->CurrentMatch = match;
    co_await FadeToLoadingScreen();
    co_await Grid::ENV->LoadClubSceneCoroutine(*match->Location());

    Grid::SEC->PreMatch().StartMatchEx(fixture);
}

// At home, against another player

void MatchStarter::StartFriendlyMatch(std::shared_ptr<PlayerData> friendData) {
    if (MayStart()) _preloadMatchRoutine = Start(StartFriendlyMatchRoutine(std::move(friendData)));
}

engine::Routine MatchStarter::StartFriendlyMatchRoutine(std::shared_ptr<PlayerData> friendData) {
    const auto match = Grid::SEC->CurrentMatch = Describe::Friendly(friendData, FriendlyMatchType::Facebook);
    co_await FadeToLoadingScreen();

    StartHere(match);
}

void MatchStarter::StartFriendlyMatch(std::string playerId, FriendlyMatchType matchSubtype) {
    if (MayStart()) _preloadMatchRoutine = Start(StartFriendlyMatchRoutine(std::move(playerId), matchSubtype));
}

engine::Routine MatchStarter::StartFriendlyMatchRoutine(std::string playerId, FriendlyMatchType matchSubtype) {
    const UI::FullScreenBlocker blocker("Start friendly match");
    co_await FadeToLoadingScreen();

    const auto opponent = Grid::LGU->GetBriefUserDataAsync(playerId, /*useCache*/ true);
    co_await opponent;
    if (opponent->HasSucceeded()) {
        StartHere(Describe::Friendly(opponent->Result()->UserData, matchSubtype));
    } else {
        LoadingScreen::Hide();
    }
}

void MatchStarter::StartDeveloperMatch(std::string playerId) {
    if (MayStart()) _preloadMatchRoutine = Start(StartDeveloperMatchCoroutine(std::move(playerId)));
}

engine::Routine MatchStarter::StartDeveloperMatchCoroutine(std::string playerId) {
    const UI::FullScreenBlocker blocker("Start developer match");
    const auto opponent = Grid::LGU->GetBriefUserDataAsync(playerId, /*useCache*/ true);
    co_await opponent;

    if (opponent->HasSucceeded()) StartHere(Describe::Developer(opponent->Result()->UserData));
}

// At home, against the coach

void MatchStarter::StartTrainingMatch(const Data::CoachInfo& coach, TrainingType type) {
    if (MayStart()) StartHere(Describe::Training(coach, type));
}

void MatchStarter::StartMirrorMatch(PlayerData& opponent, const Data::CoachInfo& coach) {
    if (MayStart()) StartHere(Describe::Mirror(opponent, coach));
}

void MatchStarter::StartTutorialMatch(TutorialType tutorialType, bool isTutorialComplete, bool isFullMatchRequested) {
    if (!MayStart()) return;

    Grid::LGU->StartTrainingMatch(MatchTypes::Tutorial);
    StartHere(Describe::Tutorial(tutorialType, isTutorialComplete, isFullMatchRequested));
}

void MatchStarter::StartFreeHitsMatch() {
    if (!MayStart()) return;

    Grid::LGU->StartTrainingMatch(MatchTypes::Free);
    StartHere(Describe::FreeHits());
}

engine::Routine MatchStarter::StartFastTestMatchRoutine() {
    co_await engine::Seconds{FastTestDelay};
    co_await engine::Until([] { return Grid::LGU->NextFixture() != nullptr; });
    if (Grid::SEC->CurrentMatch) co_return;

    UIManager::CloseAllWindows();
    StartLeagueMatch(Grid::LGU->NextFixture());
}

void MatchStarter::SetMatchCamera() {
    Grid::ENV->CameraController->SetCamera(CameraTypes::DefaultCourtUpCamera, CameraUsingType::None);
}

}  // namespace Session
