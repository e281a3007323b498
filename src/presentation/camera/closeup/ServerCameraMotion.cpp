#include "presentation/camera/closeup/ServerCameraMotion.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <numbers>

#include "core/session/Grid.h"
#include "engine/animation/Animator.h"
#include "engine/animation/ShownPose.h"
#include "engine/math/Random.h"
#include "engine/scene/Clock.h"
#include "match/character/model/Character.h"
#include "match/character/model/CharacterBody.h"
#include "match/physics/BallMotion.h"
#include "match/referee/Judge.h"
#include "match/referee/MatchInfo.h"
#include "ui/screens/results/PlayingStyle.h"

namespace {

/// From the first throw until the clip has the ball back in the hand.
constexpr float SecondsOfBouncing = 1.2f;
constexpr float LowestBall = 0.09f;   // its middle, in metres
constexpr float ShareOfThrow = 0.6f;  // of the way down; the rest is the ball's own weight
constexpr float LiftSeconds = 0.25f, HighestLook = 65, NeckOfLook = 0.4f;

struct Habit {
    std::string_view Style;  // of whom it tells, as PlayingStyle calls it
    int Bounces;
    float SecondsOfBounce;
    float Push;          // degrees by which the forearm follows the ball
    float LooksUpAfter;  // seconds; then the eyes are on the player
};

constexpr std::array Habits{
    Habit{"match.style.runner", 2, SecondsOfBouncing / 2, 0, engine::Infinity},
    Habit{"match.style.hitter", 3, SecondsOfBouncing / 3, 13, engine::Infinity},
    Habit{"match.style.slicer", 1, 0.62f, 4, 0.5f},
    Habit{"match.style.net", 2, SecondsOfBouncing / 2, 4, 0},
};

/// An all-round player has any but the last one shown.
std::size_t HabitOf(const PlayerData& opponent, std::size_t last) {
    const auto found = std::ranges::find(Habits, Screens::PlayingStyle::TextKeyOf(opponent), &Habit::Style);
    if (found != Habits.end()) return found - Habits.begin();
    return (last + engine::Random::Cosmetic.Range(1, static_cast<std::int32_t>(Habits.size()))) % Habits.size();
}

/// The share of its height that the ball has in a part of a bounce, from 0 to 1.
float HeightOfBall(float part) {
    const float way = 1 - std::abs(2 * part - 1);
    return 1 - ShareOfThrow * way - (1 - ShareOfThrow) * way * way;
}

/// Turns a bone in the world, in the picture only.
void TurnShown(engine::Transform& bone, glm::quat turn) {
    engine::Placement shown = bone.ShownLocal();
    const glm::quat parent = bone.ShownRotation() * glm::conjugate(shown.Rotation);
    shown.Rotation = glm::conjugate(parent) * turn * parent * shown.Rotation;
    bone.SetShownLocal(shown);
}

void ShowLookingAt(const CharacterBody& body, glm::vec3 target, float share) {
    const auto lift = [&](engine::Bone bone, float degrees) {
        const glm::vec3 gaze = body.LeftEye().ShownRotation() * engine::Direction::Forward;
        const glm::vec3 way = target - body.LeftEye().ShownPosition();
        TurnShown(body.Animator().BoneTransform(bone),
                  engine::FromToRotation(gaze, engine::RotateTowards(gaze, way, degrees)));
    };
    lift(engine::Bone::Neck, share * HighestLook * NeckOfLook);
    lift(engine::Bone::Head, share * HighestLook * (1 - NeckOfLook));
}

/// Where the camera stands and looks, from the server's feet. The clip turns the chest to -x.
struct ServerView {
    glm::vec3 Camera, LookAt, LookAtFirst;
};

constexpr glm::vec3 WholeServer{0, 1, 0}, FaceOfServer{0, 1.35f, 0}, NearBounce{0, 0.45f, 0};
constexpr std::array Views{
    ServerView{{-3.5f, 0.9f, -3.6f}, WholeServer, WholeServer},
    ServerView{{3.1f, 0.5f, -3.9f}, WholeServer, WholeServer},     // from across the court
    ServerView{{-3.1f, 1.25f, -2.2f}, FaceOfServer, NearBounce},   // from the ball up to the face
    ServerView{{-1.8f, 0.4f, -4.2f}, {0, 1.2f, 0}, {0, 0.9f, 0}},  // from below, up to the face
};

}  // namespace

ServerCameraMotion::ServerCameraMotion() : BaseCameraMotion(CameraTypes::SideCamera) {
    constexpr float BesideTheCall = 0.23f;  // of the distance
    for (const ServerView& view : Views) {
        _views.emplace_back(
            FollowCameraMotion::Settings{.FollowTarget = FollowCameraMotion::CameraFollowTargetType::TopCharacter,
                                         .Following = FollowCameraMotion::FollowingType::MoveAndRotate,
                                         .FollowOffset = view.Camera,
                                         .LookAtOffset = view.LookAt,
                                         .LookAtFirst = view.LookAtFirst,
                                         .LookAside = -BesideTheCall * glm::length(engine::Flat(view.Camera)),
                                         .Duration = 1.6f,
                                         .FollowSpeed = 6});
    }
}

void ServerCameraMotion::StartMotion(engine::Transform& camera) {
    // Each club has a director of its own.
    static std::size_t view = engine::Random::Cosmetic.Range(0, static_cast<std::int32_t>(Views.size()));
    static std::size_t habit = 0;
    _view = view++ % _views.size();
    _habit = habit = HabitOf(*Grid::JDG->CurrentOrPreviousMatch()->OpponentData, habit);
    _sinceThrow = 0;
    _views[_view].StartMotion(camera);
}

void ServerCameraMotion::UpdateMotion(engine::Transform& camera) {
    _views[_view].UpdateMotion(camera);

    const FakeBall* ball = Grid::BM->CurrentFakeBall();
    const bool isThrown = ball && !ball->Object().Parent();
    if (isThrown || _sinceThrow > 0) _sinceThrow += engine::Time().GameDelta();
    if (engine::ShownPose::IsNeeded()) ShowHabit(*Grid::JDG->TopPlayer->Body());
}

void ServerCameraMotion::ShowHabit(CharacterBody& server) const {
    const Habit& habit = Habits[_habit];
    server.Animator().Shown().Show();
    const float bounce = _sinceThrow / habit.SecondsOfBounce;
    const bool isBouncing = _sinceThrow > 0 && bounce < static_cast<float>(habit.Bounces);
    const float part = bounce - std::floor(bounce);
    if (isBouncing) {
        const float push = habit.Push * std::sin(2 * std::numbers::pi_v<float> * part);
        TurnShown(server.Animator().BoneTransform(engine::Bone::LeftLowerArm),
                  engine::AngleAxis(push, server.Transform().ShownRotation() * engine::Direction::Right));
    }
    const float lift = engine::SmoothStep(0, 1, (_sinceThrow - habit.LooksUpAfter) / LiftSeconds);
    if (lift > 0) {
        const glm::vec3 player = Grid::JDG->BottomPlayer->Body()->PanelPivot().ShownPosition();
        ShowLookingAt(server, player, lift);
    }

    FakeBall* ball = Grid::BM->CurrentFakeBall();
    if (!ball || ball->Object().Parent()) return;
    engine::Placement place = ball->Transform().ShownLocal();
    place.Position = server.HandPivotLeft().ShownPosition();
    if (isBouncing) place.Position.y = engine::Lerp(LowestBall, place.Position.y, HeightOfBall(part));
    ball->Transform().SetShownLocal(place);
}

void ServerCameraMotion::EndMotion() {
    _views[_view].EndMotion();
    if (const auto& server = Grid::JDG->TopPlayer; server && server->Body()) server->Body()->Animator().Shown().Show();
    if (FakeBall* ball = Grid::BM->CurrentFakeBall()) ball->Transform().SetShownLocal({});
}
