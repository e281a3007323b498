#include <algorithm>

#include "app/CommandLine.h"
#include "app/DeveloperScenes.h"
#include "core/session/Grid.h"
#include "core/session/StartScene.h"
#include "core/util/RandomGenerator.h"
#include "data/profile/PlayerData.h"
#include "devtools/match/CourtGizmos.h"
#include "engine/base/Format.h"
#include "engine/input/Input.h"
#include "engine/render/Camera.h"
#include "engine/render/renderers/Gizmos.h"
#include "engine/scene/Scene.h"
#include "engine/ui/files/Template.h"
#include "match/character/model/Character.h"
#include "match/physics/Ball.h"
#include "match/physics/BallMotion.h"
#include "match/physics/court/CourtAreaHighlightController.h"
#include "match/physics/court/CourtAreas.h"
#include "match/referee/Judge.h"
#include "presentation/camera/MatchView.h"
#include "presentation/club/EnviromentController.h"
#include "presentation/club/Scenery.h"

using namespace engine;

namespace {

struct Shot {
    std::string_view Name;
    ShotTypes Type;
    glm::vec3 Start;
    glm::vec3 Target;
    float Power = 1;
    float NetError = 0;
};

constexpr Shot Shots[] = {
    {"serve", ShotTypes::Serve, {0.9f, 2.7f, -12}, {-3, 0, 5.6f}},
    {"drive", ShotTypes::TopSpin, {3, 1, -12}, {-3, 0, 9}},
    {"topspin", ShotTypes::TopSpin, {3, 1, -11}, {-3.4f, 0, 4.5f}},
    {"power", ShotTypes::TopSpin, {-3, 1.1f, -11}, {-3.4f, 0, 10}, 1.25f},
    {"slice", ShotTypes::Slice, {-3, 0.8f, -12}, {2.6f, 0, 8}},
    {"drop", ShotTypes::TopSpin, {2, 0.9f, -9}, {-2, 0, 2.2f}, 0.4f},
    {"lob", ShotTypes::Lob, {-3.5f, 0.7f, -12}, {2.5f, 0, 10}},
    {"volley", ShotTypes::Volley, {1, 1.3f, -3}, {-3.2f, 0, 7}},
    {"quick", ShotTypes::QuickVolley, {-1, 1.1f, -2.5f}, {2.5f, 0, 6}},
    {"stretch", ShotTypes::DifficultStretchVolley, {3.8f, 0.5f, -4}, {0, 0, 6}},
    {"difficult", ShotTypes::Difficult, {5.5f, 0.5f, -13}, {0, 0, 8}},
    {"smash", ShotTypes::Smash, {-1, 2.8f, -4}, {3, 0, 6}},
    {"net", ShotTypes::Serve, {0.9f, 2.7f, -12}, {-2, 0, 4}, 1, 0.4f},
    {"out", ShotTypes::TopSpin, {0, 1, -12}, {4.8f, 0, 10}},
};

/// Plays one shot after another, and draws each flight as it was predicted at the strike.
class ShotShow : public Component {
public:
    std::size_t Current = 0;
    bool RepeatsShot = false;

    int Order() const override { return StepOrder::MatchBehaviour; }

protected:
    void OnEnable() override { WhileEnabled += Gizmos::Draw_E.Connect(this, &ShotShow::Draw); }
    void OnStart() override { Play(Shots[Current]); }

private:
    void OnStep() override {
        if (!Grid::BM->BallComponent()) PlayAfter(RepeatsShot ? 0 : 1);
    }

    void OnFrame() override {
        if (Input::KeyDown(Key::Right)) PlayAfter(1);
        if (Input::KeyDown(Key::Left)) PlayAfter(std::size(Shots) - 1);
    }

    void PlayAfter(std::size_t skipped) {
        Current = (Current + skipped) % std::size(Shots);
        Play(Shots[Current]);
    }

    void Play(const Shot& shot);
    void Predict(flight::Trajectory segment);
    std::string Numbers(const Shot& shot, const Ball& ball) const;
    void Draw(Gizmos& gizmos) const;

    std::vector<glm::vec3> _path;
    std::vector<glm::vec3> _contacts;
    glm::vec3 _netCrossing;
};

void ShotShow::Play(const Shot& shot) {
    HitInfo hit =
        HitInfo::Create({.StartPos = shot.Start,
                         .TargetPos = shot.Target,
                         .ShotType = shot.Type,
                         .HandType = ShotHandTypes::Forehand,
                         .Power = shot.Power,
                         .IsPowerShot = shot.Power > 1,
                         .Character = Grid::JDG->BottomPlayer,
                         .NetHitCoeff = shot.NetError * 2,
                         .NormalRandomValue = 0.5f,
                         .ShotDirectionChangeAmount = 0.15f,
                         .SyntheticBallSpeedModifier = Grid::BM->PhysicsParameters.SyntheticBallSpeedModifier});
    Grid::BM->Strike(hit, {.CreateNewBall = true});

    const Ball& ball = *Grid::BM->BallComponent();
    Predict(ball.Parametrs->trajectory());
    BallMotion::PhysicsBallHitInfo_E.Raise(Numbers(shot, ball), /*replacesEarlier*/ true);

    CourtAreaHighlightController& highlight = *Grid::ENV->CourtAreas().AreaHighlightController;
    highlight.HiglightBoxArea(Grid::JDG->GetTargetShotArea(hit.ShotFromCourtSide, shot.Type == ShotTypes::Serve));
    if (ball.IsBallFlyingOutOrHittingNet()) highlight.SetCustomColor(Color::Red);
}

void ShotShow::Predict(flight::Trajectory segment) {
    constexpr int PiecesOfASegment = 40;
    const flight::BounceSurface clay(SurfaceType::Clay);

    _netCrossing = segment.evaluatePos(segment.netHeight(0).time);
    _path.clear();
    _contacts.clear();
    for (; _contacts.size() < 3; segment = segment.AfterBounce(clay)) {
        for (int i = 0; i <= PiecesOfASegment; ++i) {
            _path.push_back(segment.evaluatePos(segment.bounceTime() * i / PiecesOfASegment));
        }
        _contacts.push_back(segment.end().position);
    }
}

std::string ShotShow::Numbers(const Shot& shot, const Ball& ball) const {
    constexpr float KilometresAnHour = 3.6f;

    const flight::GeometricInfo& launch = ball.Parametrs->trajectory().begin();
    const float speed = glm::length(launch.velocity);
    const float topspin = glm::dot(launch.omega, Normalize(glm::cross(Direction::Up, launch.velocity)));
    return Format("<b>{0}</b>\n", shot.Name) +
           Format("Speed {0:0.0} m/s ({1:0} km/h), spin {2:0} rad/s\n", speed, speed * KilometresAnHour, topspin) +
           Format("At the net {0:0.00} m, top {1:0.00} m\n", _netCrossing.y,
                  ball.Parametrs->summary(0, 0).top.position.y) +
           Format("{0} after {1:0.00} s, {2:0.000} m from the target\n", ball.IsNetShot ? "In the net" : "Lands",
                  ball.BounceTime(), glm::distance(_contacts[0], shot.Target)) +
           Format("Next contact at x {0:0.00}, z {1:0.00}", _contacts[1].x, _contacts[1].z);
}

void ShotShow::Draw(Gizmos& gizmos) const {
    gizmos.Path(_path, Color::Yellow);
    gizmos.Line(Flat(_netCrossing), _netCrossing, Color::Blue);
    gizmos.Sphere(_netCrossing, 0.09f, Color::Blue);
    for (const glm::vec3& contact : _contacts) gizmos.Box(contact, {0.3f, 0.01f, 0.3f}, Color::Blue);
}

/// Looks at the ball from close by.
class BallCamera : public Component {
    void OnLateFrame() override {
        constexpr glm::vec3 Offset{0.45f, 0.2f, 0.3f};
        if (const Ball* ball = Grid::BM->BallComponent()) {
            Transform().SetLocal({ball->Transform().ShownPosition() + Offset, LookRotation(-Offset)});
        }
    }
};

void AddCamera(const std::string& view) {
    SceneObject& object = Scenes::Active().Create("Camera");
    Camera& camera = object.Add<Camera>();
    camera.FieldOfView = 42;
    if (view == "match") {
        camera.FieldOfView = MatchView::FieldOfView;
        object.Transform().SetLocal({MatchView::Position, Euler(MatchView::Pitch, 0, 0)});
    } else if (view == "side") {
        object.Transform().SetLocal({{23, 12, 2}, Euler(24, -90, 0)});
    } else if (view == "close") {
        object.Add<BallCamera>();
    } else {
        throw UsageError(Format("There is no view '{0}'.", view));
    }
}

/// Creates a character without a body: strikes need somebody's skills, and lobs need an opponent.
Character& AddPlayer(std::string name, glm::vec3 position) {
    constexpr int SkillLevels = 60;

    Character& character = Scenes::Active().Create(std::move(name)).Add<Character>();
    character.SetPosition(position);
    character.PlayerData()->FinalSkills.IncAllWithCap(SkillLevels);
    return character;
}

void OpenBall(const CommandLine& commandLine) {
    const auto* shot = std::ranges::find(Shots, commandLine.Text("--shot", Shots[0].Name), &Shot::Name);
    if (shot == std::end(Shots)) throw UsageError(Format("There is no shot '{0}'.", commandLine.Text("--shot")));

    LoadStartScene();
    Grid::GameplayRandomGenerator = std::make_shared<RandomGenerator>(1);
    Grid::ENV->BuildClubNow(ClubTypes::Italy);
    Scenery::Build(Scenes::Active().Create("Scenery"), "Italy");
    AddCamera(commandLine.Text("--view", "side"));

    CourtAreas& court = Grid::ENV->CourtAreas();
    Grid::JDG->BottomPlayer = &AddPlayer("Striker", court.BottomSideCenterPoint->Position());
    Grid::JDG->TopPlayer = &AddPlayer("Opponent", court.TopNetMovePoint->Position());

    Template::Load("Developer/BallHitParamsUI").Instantiate();
    Gizmos::IsShown = !commandLine.Has("--plain");
    if (commandLine.Has("--areas")) court.Object().Add<CourtGizmos>();

    Scenes::Active().Create("Shots").Add<ShotShow>([&](ShotShow& show) {
        show.Current = shot - Shots;
        show.RepeatsShot = commandLine.Has("--shot");
    });
}

const DeveloperScene ballScene{
    "ball",
    "strikes of every kind; the arrows skip (--shot serve|drive|topspin|power|slice|drop|lob|"
    "volley|quick|stretch|difficult|smash|net|out, --view side|match|close, --areas, --plain)",
    OpenBall};

}  // namespace
