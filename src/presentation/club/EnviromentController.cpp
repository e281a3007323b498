#include "presentation/club/EnviromentController.h"

#include "backend/tasks/AbstractNetworkTask.h"
#include "core/diagnostics/BackendLog.h"
#include "core/diagnostics/Log.h"
#include "core/runtime/AutobugAssertation.h"
#include "core/session/Grid.h"
#include "core/session/SessionController.h"
#include "core/session/match/Curtain.h"
#include "core/text/LocalizationManager.h"
#include "data/catalogue/GameConfig.h"
#include "data/profile/PlayerData.h"
#include "engine/platform/App.h"
#include "engine/scene/Scene.h"
#include "match/input/gestures/Court.h"
#include "match/referee/CharactersManager.h"
#include "match/referee/Judge.h"
#include "presentation/camera/CameraController.h"
#include "presentation/club/ClubBuilding.h"
#include "presentation/club/ClubController.h"
#include "presentation/club/LeagueBoard.h"
#include "presentation/club/Scenery.h"
#include "presentation/quality/FPSCounter.h"
#include "ui/framework/blocking/BlackScreen.h"
#include "ui/framework/views/UIController.h"
#include "ui/framework/windows/MessageBox.h"
#include "ui/framework/windows/UIManager.h"
#include "ui/screens/board/ClubTableController.h"
#include "ui/screens/main/MainScreen.h"
#include "ui/screens/start/LoadingScreen.h"

namespace {

template <class T> T* FindTagged() {
    const engine::SceneObject* object = engine::Scenes::FindByTag(T::ObjectTag);
    return object ? object->Get<T>() : nullptr;
}

/// Lets the loading screen be seen before the frame in which the scene is built, in seconds of game time.
constexpr double ActivationDelay = 0.3;
constexpr int ClubLevel = 3;

const Data::LocationInfo& LocationOf(ClubTypes club) {
    const Data::LocationInfo* location = GameConfig::GetClub(club);
    AutobugAssertation::IsNotNull(location, "location != null");
    return *location;
}

ClubTypes HomeClub() {
    return Grid::SEC->Player()->PlayerClubParams.ClubType;
}

void RegisterScene(const Data::LocationInfo& location) {
    engine::Scenes::Register(location.SceneName, [club = location.Type](engine::Scene& scene) {
        ClubController& built = ClubController::Build(scene, club);
        built.Show(engine::EnumName(club));
        ClubTableController::AddTo(built.Object());
    });
}

/// The court is there, so the game can go on. What else greets the player has precedence.
engine::Routine TellOfMissingScenery(Data::LocationInfo location) {
    while (LoadingScreen::IsOpened() || UIManager::IsAnyWindowOpened()) co_await engine::NextFrame();

    UI::MessageBox::Show(LocalizationManager::Text("club.missing.title"),
                         LocalizationManager::Format("club.missing.text", location.LocalizedName()));
}

}  // namespace

class EnviromentController::LoadLocationScene : public Networking::AbstractNetworkTask<> {
public:
    explicit LoadLocationScene(const Data::LocationInfo& location) : _location(location) {}

private:
    void Start() override { Run(Load()); }

    engine::Routine Load() {
        LoadingScreen::Show(/*showTip*/ false);
        const engine::Handle load = Grid::ENV->StartLoad(_location);
        const bool isAccepted = load.IsRunning();
        co_await load;

        if (isAccepted) AutobugAssertation::IsNotNull(Grid::ENV->Club(), "The location has not loaded");
        if (!Screens::MainScreen::Current()) Screens::MainScreen::Show();
        SetCompleted();
    }

    const Data::LocationInfo& _location;
};

bool EnviromentController::IsMyLocationType() const {
    return _currentClubType == HomeClub();
}

CourtAreas& EnviromentController::CourtAreas() const {
    if (!_club->CourtAreas) throw engine::DeadReference();
    return *_club->CourtAreas;
}

Court* EnviromentController::Court() {
    return ::Court::Instance;
}

ClubBuilding* EnviromentController::ClubBuilding() {
    return ::ClubBuilding::Instance();
}

LeagueBoard* EnviromentController::LeagueBoard() {
    return ::LeagueBoard::Instance();
}

SurfaceType EnviromentController::CurrentSurfaceType() const {
    const bool isFreePractice = Grid::JDG && Grid::JDG->CurrentAndLastMatchType() == MatchTypes::Free;
    if (_club && (_currentClubType == ClubTypes::Empty || isFreePractice)) return _club->CourtSurfaceType;
    return GameConfig::GetSurfaceType(_currentClubType);
}

Networking::NetworkTaskPtr<> EnviromentController::LoadPlayerHomeLocation() {
    FPSCounter::RestartAverageFPSMeasurment();
    const Data::LocationInfo& home = LocationOf(HomeClub());
    BackendLog::Send(LogEvent::scene, "load", home.SceneName);
    const auto task = LoadBehindLoadingScreen(home);
    ClubSwitch_E.Raise({home.Type});
    return task;
}

Networking::NetworkTaskPtr<> EnviromentController::LoadClubScene(ClubTypes club) {
    const Data::LocationInfo& location = LocationOf(club);
    ClubSwitch_E.Raise({club});
    return LoadBehindLoadingScreen(location);
}

Networking::NetworkTaskPtr<> EnviromentController::LoadClubScene(std::string_view sceneName) {
    for (const ClubTypes club : engine::EnumValues<ClubTypes>()) {
        const Data::LocationInfo* location = GameConfig::GetClub(club);
        if (location && location->SceneName == sceneName) return LoadBehindLoadingScreen(*location);
    }
    AutobugAssertation::Fail(engine::Format("There is no location with the scene '{0}'", sceneName));
}

engine::Routine EnviromentController::LoadClubSceneCoroutine(Data::LocationInfo location) {
    FPSCounter::RestartAverageFPSMeasurment();
    const engine::Handle load = StartLoad(location);
    co_await load;
    co_await engine::EndOfFrame();
}

Networking::NetworkTaskPtr<> EnviromentController::LoadBehindLoadingScreen(const Data::LocationInfo& location) {
    if (IsLoadLevelInProgress()) Grid::BugReporter->SendAutoReport("Club scene is already loading!");
    return Networking::StartTask<LoadLocationScene>(location);
}

engine::Handle EnviromentController::StartLoad(const Data::LocationInfo& location) {
    if (IsLoadLevelInProgress()) return {};

    _currentClubType = location.Type;
    if (Grid::SEC->IsGameLoaded()) LoadingScreen::SetDestination(location);
    return _load = engine::Runner::Start(LoadLevelAsync(location));
}

engine::Routine EnviromentController::LoadLevelAsync(Data::LocationInfo location) {
    const ClubLoadingEventArgs own{HomeClub(), Grid::SEC->Player()->IsFirstSession()};
    ClubLoading.Raise(own);
    Log::WriteFormat("[Scene] Start loading '{0}' scene.", location.SceneName);
    Grid::UI->HideUI(/*state*/ true);
    Scenery::ReadAhead(engine::EnumName(location.Type));
    co_await engine::Seconds{ActivationDelay};

    RegisterScene(location);
    const auto scene = engine::Scenes::Load(location.SceneName);
    co_await scene;
    if (scene->HasFailed()) co_return;

    co_await Grid::SEC->LevelLoadedRoutine(ClubLevel);
    co_await engine::NextFrame();

    engine::App::CollectNow();
    Grid::ENV->_load = {};  // a listener may begin the next load
    ClubLoaded.Raise(own);

    const ClubController* club = Grid::ENV->Club();
    const bool isMissing = club && !club->HasOwnScenery() && UIManager::IsInitialized();
    if (isMissing) Grid::ENV->Start(TellOfMissingScenery(location));
}

engine::Routine EnviromentController::ReturnToMyClubRoutine() {
    if (IsMyLocationType()) {
        const engine::Handle fadeIn = UI::BlackScreen::AnimateFadeInTransition();
        co_await fadeIn;

        Grid::CHM->Reset(Grid::SEC->Player());
        // Away from the player, whom it has shown since the match. On a slower way it would look through people.
        ::CameraController& camera = *CameraController;
        camera.MoveToStartPosition();
        camera.SetCameraParams(nullptr, camera.TargetPosition(), camera.TargetRotation(), /*duration*/ 0);
        Screens::MainScreen::Show();
        co_await engine::RealSeconds{0.1};
    } else {
        co_await Session::FadeToLoadingScreen();
        const auto home = LoadPlayerHomeLocation();
        co_await home;
    }

    LoadingScreen::Hide();
    const engine::Handle fadeOut = UI::BlackScreen::AnimateFadeOutTransition();
    co_await fadeOut;
    ReturnToMyClub_E.Raise();
}

void EnviromentController::InitClubView() {
    FPSCounter::RestartAverageFPSMeasurment();
    FindClubObjects();
    CameraController->SetCamera(CameraTypes::ClubCamera, CameraUsingType::None);
}

void EnviromentController::InitCourtView(MatchTypes matchType) {
    FPSCounter::RestartAverageFPSMeasurment();
    SwitchToCourt_E.Raise();
    CameraController->SetMatchCamera(matchType);
}

void EnviromentController::SwitchToClubView() {
    FPSCounter::RestartAverageFPSMeasurment();
    CameraController->SetCamera(CameraTypes::ClubCamera, CameraUsingType::None);
    SwitchToClub_E.Raise();
}

void EnviromentController::BuildClubNow(ClubTypes club) {
    if (_club) engine::Destroy(_club->Object());
    _currentClubType = club;
    ClubController::Build(engine::Scenes::Active(), club);
    FindClubObjects();
}

void EnviromentController::ShowClub() {
    _club->Show(engine::EnumName(_currentClubType));
    FindClubObjects();
}

void EnviromentController::FindClubObjects() {
    _club = FindTagged<ClubController>();
    CameraController = FindTagged<::CameraController>();
}
