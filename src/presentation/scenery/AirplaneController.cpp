#include "presentation/scenery/AirplaneController.h"

#include "backend/requests/IBackend.h"
#include "core/session/Grid.h"
#include "core/text/LocalizationManager.h"
#include "data/catalogue/GameConfig.h"
#include "data/profile/PlayerData.h"
#include "data/rules/Competitions.h"
#include "engine/render/Camera.h"
#include "engine/render/RenderTarget.h"
#include "engine/scene/Scene.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/files/LayoutClass.h"
#include "engine/ui/files/Template.h"
#include "match/referee/Judge.h"
#include "presentation/club/EnviromentController.h"
#include "profile/controller/PlayerController.h"
#include "ui/framework/widgets/UISpriteManager.h"

namespace {

/// About as large as it is ever seen.
constexpr glm::ivec2 BannerSize{480, 80};

engine::Ref<AirplaneController> instance;

std::optional<Data::TournamentScheduleRecord> FindTournamentToAnnounce() {
    const PlayerData* player = Grid::PLC ? Grid::PLC->PlayerData.get() : nullptr;
    if (!player || !PlayerDataUtility::IsJoinTournamentUnlocked(*player)) return std::nullopt;

    const std::int64_t now = Grid::Backend->ServerTimestamp();
    for (const Data::TournamentScheduleRecord& record : GameConfig::TournamentsSchedule()) {
        const bool isRunning = record.StartTime <= now && now <= record.EndTime;
        if (isRunning && !PlayerDataUtility::IsTournamentCompleted(*player, record)) return record;
    }
    return std::nullopt;
}

const engine::LayoutClass<AirplaneController> airplaneControllerClass{"AirplaneController"};

}  // namespace

AirplaneController& AirplaneController::Instance() {
    if (!instance) {
        instance = &engine::Template::Load("Main/AirplaneBanner").Instantiate<AirplaneController>();
        engine::Scenes::KeepAcrossLoads(instance->Object());
    }
    return *instance;
}

std::shared_ptr<const engine::Texture> AirplaneController::Banner() const {
    return _camera->Target->Texture();
}

void AirplaneController::OnCreate() {
    _camera = &Object().CreateChild("BannerCamera").Add<engine::Camera>([](engine::Camera& camera) {
        camera.Target = std::make_shared<engine::RenderTarget>(engine::RenderTargetFormat{.Size = BannerSize});
        camera.LayerMask = 0;
        camera.Clear = engine::ClearMode::Color;
    });
    Object().Get<engine::Canvas>()->SetMode(engine::CanvasMode::Camera, _camera.Get());
    WhileAlive += _camera->AfterRender_E.Connect([this] { _camera->SetEnabled(false); });

    WhileAlive += EnviromentController::ClubLoaded.Connect(this, &AirplaneController::OnClubLoaded);
    WhileAlive += LocalizationManager::LanguageChanged.Connect(this, &AirplaneController::OnClubLoaded);
    WhileAlive += Judge::MatchEnd_E.Connect([this] { ++ShiftPositionCounter; });
    WhileAlive += PlayerController::ClubChanged.Connect([this] { ShiftPositionCounter = 0; });
}

void AirplaneController::OnClubLoaded() {
    _announcedTournament = FindTournamentToAnnounce();
    if (_announcedTournament) {
        RenderTournament(*_announcedTournament->Tournament);
    } else {
        SetText(LocalizationManager::Text("club.banner.welcome"));
    }
    _camera->SetEnabled(true);
}

void AirplaneController::RenderTournament(const Data::TournamentInfo& tournament) {
    SetText(tournament.LocalizedName());
    _logoImage->SetSprite(UISpriteManager::GetTournamentLogo(tournament.Logo));
    _logoImage->Object().SetActive(true);
}

void AirplaneController::SetText(const std::string& text) {
    _logoImage->Object().SetActive(false);
    _text->Set(text);
}
