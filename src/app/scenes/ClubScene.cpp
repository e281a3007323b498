#include "app/CommandLine.h"
#include "app/DeveloperScenes.h"
#include "app/Exhibition.h"
#include "core/session/Grid.h"
#include "core/session/SessionController.h"
#include "data/profile/PlayerData.h"
#include "engine/base/Format.h"
#include "engine/input/Input.h"
#include "engine/math/Math.h"
#include "engine/render/Camera.h"
#include "engine/scene/Scene.h"
#include "match/character/model/Character.h"
#include "match/referee/CharactersManager.h"
#include "presentation/camera/CameraController.h"
#include "presentation/club/EnviromentController.h"
#include "presentation/club/people/ClubMembersCharacterManager.h"
#include "presentation/club/people/ClubViewActivity.h"

namespace {

template <class Enum> std::optional<Enum> NamedBy(const CommandLine& commandLine, std::string_view option) {
    if (!commandLine.Has(option)) return std::nullopt;

    const std::optional<Enum> value = engine::ParseEnum<Enum>(commandLine.Text(option));
    if (value && !engine::EnumName(*value).empty()) return value;

    std::string names;
    for (const Enum known : engine::EnumValues<Enum>()) names += engine::Format(" {0}", known);
    throw UsageError(engine::Format("{0} takes one of:{1}", option, names));
}

std::shared_ptr<PlayerData> SomebodyIn(BodyTypes body) {
    auto profile = std::make_shared<PlayerData>();
    profile->PlayerCharacterParams.SetSkin(body);
    profile->RecalculateColors();
    return profile;
}

/// Lets keys choose the activities and the close-up. The camera can also stand near the player.
class ClubVisitor : public engine::Component {
public:
    std::optional<float> NearYaw;
    float Distance = 0;
    std::optional<float> CloseUpAt;  // in seconds

    static void Apply(ClubViewActivities kind) {
        Grid::CHM->ClubViewActivity = std::make_shared<ClubViewActivity>(kind);
        Grid::CHM->ClubViewActivity->ApplyActivity(*Grid::CHM->PlayerCharacter(), *Grid::CHM->OpponentCharacter());
    }

private:
    void OnFrame() override {
        constexpr int ActivitiesToSee = static_cast<int>(ClubViewActivities::None);
        const auto activity = Grid::CHM->ClubViewActivity;
        if (engine::Input::KeyDown(engine::Key::Tab)) {
            Apply(static_cast<ClubViewActivities>((static_cast<int>(activity->ActivityType) + 1) % ActivitiesToSee));
        }

        const bool isDue = CloseUpAt && (*CloseUpAt -= engine::Time().GameDelta()) <= 0;
        if (!isDue && !engine::Input::KeyDown(engine::Key::Space)) return;

        CloseUpAt.reset();
        if (activity->IsCloseUp()) {
            Grid::CHM->OnCharacterMenuExit();
        } else {
            Grid::CHM->CharacterCloseUp(*Grid::CHM->PlayerCharacter());
        }
    }

    void OnLateFrame() override {
        if (!NearYaw) return;

        const glm::quat rotation = engine::Euler(6, *NearYaw, 0);
        const glm::vec3 target = engine::WithY(Grid::CHM->PlayerCharacter()->RootTransform().ShownPosition(), 1.1f);
        engine::Camera& camera = *Grid::ENV->CameraController->MainCamera;
        camera.FieldOfView = 40;
        camera.Transform().SetPosition(target - rotation * engine::Direction::Forward * Distance);
        camera.Transform().SetRotation(rotation);
    }
};

void OpenClub(const CommandLine& commandLine) {
    Exhibition::Prepare();
    Grid::ENV->BuildClubNow(NamedBy<ClubTypes>(commandLine, "--club").value_or(ClubTypes::Italy));
    Grid::ENV->ShowClub();
    Grid::ENV->CameraController->SetCamera(CameraTypes::ClubCamera, CameraUsingType::None);

    Character& player = *Grid::CHM->PlayerCharacter();
    const BodyTypes body = NamedBy<BodyTypes>(commandLine, "--body").value_or(BodyTypes::Player);
    SessionController::SetupCharacter(player, *SomebodyIn(body));
    Grid::CHM->SetClubState();

    ClubMembersCharacterManager& extras = Grid::CHM->ClubMembersCharactersManager();
    extras.DestoryClubMembersAndQuickMatchOpponent();
    extras.CreateClubMembersIfPossible(std::array{SomebodyIn(BodyTypes::Blond), SomebodyIn(BodyTypes::WomenAfro)});
    if (const auto kind = NamedBy<ClubViewActivities>(commandLine, "--activity")) {
        ClubVisitor::Apply(*kind);
    } else {
        extras.CreateQuickMatchOpponentCharacter(body);
    }
    if (const auto animation = NamedBy<ClubViewAnimations>(commandLine, "--animation")) {
        Grid::CHM->CharacterSkillMenuAnimation(player, !commandLine.Has("--no-racket"), *animation);
    }

    auto& visitor = engine::Scenes::Active().Create("Visitor").Add<ClubVisitor>();
    visitor.Distance = static_cast<float>(commandLine.Number("--distance", 3.5));
    if (commandLine.Has("--near")) visitor.NearYaw = static_cast<float>(commandLine.Number("--near", 0));
    if (commandLine.Has("--close-up")) visitor.CloseUpAt = static_cast<float>(commandLine.Number("--close-up", 0));
}

const DeveloperScene clubScene{"club",
                               "the people in a club (--club TYPE, --activity KIND, --body TYPE, --animation NAME, "
                               "--no-racket, --close-up SECONDS; --near YAW looks at the player from --distance M); "
                               "keys: Tab: next activity   Space: close-up",
                               OpenClub};

}  // namespace
