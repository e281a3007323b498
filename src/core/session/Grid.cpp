#include "core/session/Grid.h"
#include "ai/knowledge/ACLSManager.h"
#include "ai/knowledge/ACManager.h"
#include "ai/knowledge/RefManager.h"

#include "backend/requests/Backend.h"
#include "competition/clan/ClanController.h"
#include "competition/league/LeagueController.h"
#include "core/diagnostics/BugReporter.h"
#include "core/runtime/FixedUpdateCoroutinesHandler.h"
#include "core/session/SessionController.h"
#include "core/session/StreamingTextAssetsStorage.h"
#include "core/util/RandomGenerator.h"
#include "data/catalogue/GameDataStorage.h"
#include "engine/scene/Scene.h"
#include "match/physics/BallMotion.h"
#include "match/referee/CharactersManager.h"
#include "match/referee/Judge.h"
#include "presentation/club/EnviromentController.h"
#include "presentation/quality/GraphicsController.h"
#include "presentation/sound/SoundController.h"
#include "profile/controller/PlayerController.h"
#include "profile/notifications/NotificationManager.h"
#include "recording/recorder/GameRecorder.h"
#include "recording/replay/ActionReplayExecutionController.h"
#include "services/Availability.h"
#include "services/ads/CustomMediationAdsService.h"
#include "services/ads/DummyAdsService.h"
#include "services/facebook/DummyFacebookService.h"
#include "services/facebook/FacebookMobileService.h"
#include "services/facebook/LocalSocialNetwork.h"
#include "services/social/EngineSocialService.h"
#include "tutorial/TutorialManager.h"
#include "ui/framework/views/UIController.h"
#include "ui/framework/views/UIControls.h"
#include "ui/framework/windows/UIManager.h"
#include "ui/menus/badges/BadgeController.h"
#include "ui/screens/start/LoadingScreen.h"

namespace {

std::unique_ptr<ACManager> knowledgeManager;
std::unique_ptr<Player::ClanController> clanController;
std::unique_ptr<Facebook::IFacebookService> facebookService;
std::unique_ptr<IAdsService> adsService;

template <class T> void Find(T*& entry) {
    entry = engine::Scenes::Find<T>();
}

}  // namespace

const engine::StaticReset Grid::_reset{Clear};

engine::Connection Grid::WhenInitialized(std::function<void()> setUp) {
    if (!_isInitialized) return GridInitialize_E.Connect(std::move(setUp));
    setUp();
    return {};
}

void Grid::FindMainControllersInScene() {
    Find(ENV);
    Find(CHM);
    Find(BM);
    Find(JDG);
    Find(UI);
    Find(StreamingTextAssetsStorage);
}

Data::GameData& Grid::Data() {
    return GameDataStorage::GameData();
}

Player::ClanController& Grid::CC() {
    if (!clanController) clanController = std::make_unique<Player::ClanController>();
    return *clanController;
}

ACManager& Grid::ACM() {
    if (!knowledgeManager) knowledgeManager = std::make_unique<ACManager>();
    return *knowledgeManager;
}

Facebook::IFacebookService& Grid::Facebook() {
    if (!facebookService && !Services::HaveAudience) {
        facebookService = std::make_unique<Facebook::DummyFacebookService>();
    } else if (!facebookService) {
        facebookService =
            std::make_unique<Facebook::FacebookMobileService>(std::make_unique<Facebook::LocalSocialNetwork>());
    }
    return *facebookService;
}

ISocialService& Grid::Social() {
    static EngineSocialService service;  // it has no state of its own
    return service;
}

IAdsService& Grid::Ads() {
    if (!adsService && !Services::HaveAudience) {
        adsService = std::make_unique<Advertisements::DummyAdsService>();
    } else if (!adsService) {
        adsService = std::make_unique<Advertisements::CustomMediationAdsService>();
    }
    return *adsService;
}

void Grid::Init() {
    FindMainControllersInScene();
    Find(LGU);
    Find(GMR);
    Find(SND);
    Find(GraphicsController);
    Find(ACLS);
    Find(RefLog);
    Find(FixedUpdateCoroutinesHandler);
    Find(ActionReplayExecutionController);
    if (!BugReporter) BugReporter = std::make_shared<::BugReporter>();

    engine::SceneObject& backend = engine::Scenes::Active().Create("Backend");
    engine::Scenes::KeepAcrossLoads(backend);
    Backend = BE = &backend.Add<::Backend>();
    GameplayRandomGenerator = std::make_shared<RandomGenerator>();

    if (!BadgeController) BadgeController = std::make_shared<::UI::Badges::BadgeController>();
    NotificationManager::Initialize();
    Find(UIControls);

    _isInitialized = true;
    GridInitialize_E.Raise();
}

engine::Routine Grid::InitPUI() {
    if (UIManager::Instance) co_return;

    UIManager::RegisterScene();
    const auto load = engine::Scenes::Load(UIManager::SceneName, engine::LoadMode::Add);
    co_await load;
    co_await engine::EndOfFrame{};

    AutobugAssertation::IsNotNull(UIManager::Instance, "UIManager expected to be initialized");
    if (LoadingScreen::Instance) LoadingScreen::Instance->Object().SetParent(&UIManager::Instance->Object());
}

void Grid::Reset() {
    CC().ResetState();
    JDG->ResetState();
    GMR->ResetState();
    PLC->ResetState();
    LGU->ResetState();
    ENV->ResetState();
    ACM().ResetState();
    if (TutorialManager::Instance) TutorialManager::Instance->ResetState();
    ACM().InvalidateAcData();
    ACLS->InvalidateAclsData();
    RefLog->InvalidateRefLog();
}

void Grid::Clear() {
    SEC = nullptr;
    PLC = nullptr;
    LGU = nullptr;
    JDG = nullptr;
    CHM = nullptr;
    BM = nullptr;
    GMR = nullptr;
    ENV = nullptr;
    SND = nullptr;
    UI = nullptr;
    UIControls = nullptr;
    GraphicsController = nullptr;
    ACLS = nullptr;
    RefLog = nullptr;
    DynamicLog = nullptr;
    BE = nullptr;
    Backend = nullptr;
    BadgeController = nullptr;
    FixedUpdateCoroutinesHandler = nullptr;
    StreamingTextAssetsStorage = nullptr;
    ActionReplayExecutionController = nullptr;
    GameplayRandomGenerator = nullptr;
    BugReporter = nullptr;
    knowledgeManager = nullptr;
    clanController = nullptr;
    facebookService = nullptr;
    adsService = nullptr;
    _isInitialized = false;
}
