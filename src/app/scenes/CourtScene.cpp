#include <algorithm>

#include "app/CommandLine.h"
#include "app/DeveloperScenes.h"
#include "core/session/StartScene.h"
#include "data/profile/PlayerData.h"
#include "data/rules/PlayerDataUtility.h"
#include "engine/animation/Animator.h"
#include "engine/input/Input.h"
#include "engine/render/Camera.h"
#include "engine/render/Quality.h"
#include "engine/render/renderers/TrailRenderer.h"
#include "engine/scene/Clock.h"
#include "engine/scene/Scene.h"
#include "match/character/animation/AnimatorControllers.h"
#include "match/character/model/Character.h"
#include "match/character/model/CharacterBody.h"
#include "match/character/model/CharacterEquipment.h"
#include "match/physics/BallLook.h"
#include "presentation/camera/MatchView.h"
#include "presentation/club/Scenery.h"

using namespace engine;

namespace {

/// A place on the ground or in the air, with pitch and yaw in degrees.
struct Stance {
    glm::vec3 Position;
    float Yaw = 0;
    float Pitch = 0;

    void Place(Transform& transform) const { transform.SetLocal({Position, Euler(Pitch, Yaw, 0)}); }
};

struct View {
    std::string_view Name;
    Stance Camera;
    std::array<Stance, 2> Players;
    std::array<std::string_view, 2> Poses{"Ready", "Ready"};
    bool HasRally = true;
    float FieldOfView = 42;
    bool HasPlayers = true;
};

const std::array<Stance, 2> OnCourt{{{{1.6f, 0, -12.6f}, 0}, {{-1.9f, 0, 12.4f}, 180}}};
const std::array<Stance, 2> OnTheTerrace{{{{15.3f, 0.012f, -0.2f}, 195}, {{12.9f, 0.012f, -2.2f}, 100}}};
const View Views[] = {
    {"match",
     {MatchView::Position, 0, MatchView::Pitch},
     OnCourt,
     {"Ready", "Ready"},
     /*HasRally*/ true,
     MatchView::FieldOfView},
    {"club", {{17.3f, 2, -5.3f}, -33.5f, 5.7f}, OnTheTerrace, {"StraightenStrings", "Relaxed_2"}, /*HasRally*/ false},
    {"far", {{0, 7, 23.8f}, 180, 17}, OnCourt},
    {"player", {{4.6f, 1.5f, -15.2f}, -32, 5}, OnCourt},
    {"loading",
     {{-1.6f, 1.9f, -17.6f}, 13, 2},
     OnCourt,
     {"Ready", "Ready"},
     /*HasRally*/ false,
     /*FieldOfView*/ 42,
     /*HasPlayers*/ false}};

/// Whoever waits for a match to load could be anybody, so that view shows only what they have put down beside the
/// court.
constexpr std::pair<std::string_view, glm::vec3> ThingsOfPlayer[] = {{"BallBasket", {3.4f, 0, -11.3f}},
                                                                     {"RacketBag", {4.2f, 0, -10.9f}}};

Character& AddPlayer(BodyTypes body, PlayerCourtSides side) {
    const auto profile = std::make_shared<PlayerData>();
    profile->PlayerCharacterParams.SetSkin(body);
    PlayerDataUtility::PostProcessPlayerData(*profile);  // gives the clothes their colours
    auto& player = Instantiate<Character>(Character::Template);
    player.BaseCharacter::Init(profile, "Player", side);
    player.Equipment()->TakeRacquet(/*show*/ true);
    player.Body()->Animator().SetController(AnimatorControllers::Match());
    return player;
}

/// Moves its object to and fro in arcs with one bounce. There is no physics in this: see the scene "ball".
class Rally : public Component {
    static constexpr float Crossing = 1.5f;  // seconds
    static constexpr float Bounce = 0.8f;    // as a share of the way
    static constexpr float Radius = 0.07f;

    void OnStep() override {
        _time += Clock::Step;
        const float crossings = _time / Crossing;
        const float way = glm::fract(crossings);
        const float arc =
            way < Bounce ? (1 - way / Bounce) * (1 + 5.5f * way / Bounce) : 1 - Square((1 - way) / (1 - Bounce));
        const glm::vec3 ground = glm::mix(glm::vec3(2.3f, 0, -12), glm::vec3(-2.6f, 0, 11.8f), PingPong(crossings, 1));
        Transform().SetPosition(ground + Direction::Up * (Radius + arc));
    }

    float _time = 0;
};

/// Tab goes to the next view, 1 to 3 choose the quality, and Space makes the spectators cheer.
class CourtShow : public Component {
public:
    Ref<::Scenery> Scenery;
    Ref<SceneObject> Ball;
    std::array<Ref<Character>, 2> Players;

    void Show(const View& view) {
        _view = &view;
        view.Camera.Place(Transform());
        Object().Get<Camera>()->FieldOfView = view.FieldOfView;
        Ball->SetActive(view.HasRally);
        for (std::size_t i = 0; i < Players.size(); ++i) {
            Players[i]->RootTransform().Object().SetActive(view.HasPlayers);
            view.Players[i].Place(Players[i]->RootTransform());
            Players[i]->Body()->Animator().Play(NameIdOf(view.Poses[i]));
        }
    }

private:
    void OnFrame() override {
        if (Input::KeyDown(Key::Tab)) Show(Views[(_view - Views + 1) % std::size(Views)]);
        if (Input::KeyDown(Key::Space)) Scenery->Cheer();
        if (Input::KeyDown(Key::Digit1)) Quality::Current().Force(QualityLevel::Low);
        if (Input::KeyDown(Key::Digit2)) Quality::Current().Force(QualityLevel::Medium);
        if (Input::KeyDown(Key::Digit3)) Quality::Current().Force(QualityLevel::High);
        for (std::size_t i = 0; i < Players.size(); ++i) Repeat(Players[i]->Body()->Animator(), _view->Poses[i]);
    }

    /// Starts a gesture again before it ends, because it would lead back to the stance of a rally.
    static void Repeat(Animator& animator, std::string_view pose) {
        const StateInfo state = animator.Current();
        if (!state.Loop && state.NormalizedTime > 0.75f && !animator.InTransition())
            animator.CrossFade(NameIdOf(pose), 0.5f);
    }

    const View* _view = Views;
};

void OpenCourt(const CommandLine& commandLine) {
    const View* view = std::ranges::find(Views, commandLine.Text("--view", "match"), &View::Name);
    if (view == std::end(Views)) throw UsageError("--view takes match, club, far, player or loading.");

    LoadStartScene();
    Scene& scene = Scenes::Active();
    SceneObject& ball = scene.Create("Ball");
    BallLook::AddBody(ball);
    BallLook::AddTrail(ball).Material().SetFloat("_Alpha", 0.4f);
    ball.Add<Rally>();

    SceneObject& camera = scene.Create("Camera");
    camera.Add<Camera>();
    CourtShow& show = camera.Add<CourtShow>();
    show.Scenery = &Scenery::Build(scene.Create("Scenery"), commandLine.Text("--name", "Italy"));
    show.Ball = &ball;
    show.Players = {&AddPlayer(BodyTypes::Player, PlayerCourtSides::BottomPlayer),
                    &AddPlayer(BodyTypes::WomenAfro, PlayerCourtSides::TopPlayer)};
    show.Show(*view);
    if (view->Name != "loading") return;

    // From the low camera of this view, the mountains are seen where they are seen in the club.
    if (SceneObject* mountains = show.Scenery->Object().FindChild("ClubSkyline")) mountains->SetActive(true);
    for (const auto& [name, place] : ThingsOfPlayer) {
        SceneObject& thing = *Ref(show.Scenery->Object().FindChild(name));
        thing.SetActive(true);
        thing.Transform().SetPosition(place);
    }
}

const DeveloperScene courtScene{
    "court", "two players and a ball (--name SCENE, --view match|club|far|player|loading; keys: Tab, Space, 1 to 3)",
    OpenCourt};

}  // namespace
