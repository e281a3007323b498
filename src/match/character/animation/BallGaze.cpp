#include "match/character/animation/BallGaze.h"

#include <cmath>
#include <utility>

#include "core/session/Grid.h"
#include "engine/animation/Animator.h"
#include "engine/math/Math.h"
#include "engine/scene/Clock.h"
#include "engine/scene/SceneObject.h"
#include "match/character/animation/AnimationUtils.h"
#include "match/physics/Ball.h"
#include "match/physics/BallMotion.h"

namespace {

constexpr float FarthestAside = 110;      // degrees
constexpr float ShareInAStep = 0.16f;     // of the way that the gaze still lacks
constexpr float ShareOfShoulders = 0.5f;  // the neck and the head share the rest
constexpr float LeastTurn = 0.5f;
constexpr float Foresight = 0.3f;     // seconds by which the eyes are ahead of the ball
constexpr float FarthestInAStep = 2;  // metres: what has moved farther is another ball
/// Degrees from which and up to which the shoulders come along. What is struck at the ready lies before them.
constexpr float BesideBody = 35, BehindBody = 75;

float DegreesTo(glm::vec3 place, const engine::Transform& body) {
    const glm::vec3 way = glm::conjugate(body.Rotation()) * (place - body.Position());
    return engine::Clamp(std::atan2(way.x, way.z) * engine::Rad2Deg, -FarthestAside, FarthestAside);
}

}  // namespace

void BallGaze::Follow(engine::Animator& animator) {
    const engine::NameId state = (animator.InTransition() ? animator.Next() : animator.Current()).Name;
    const bool isReady = state == AnimationUtils::MovementStateToStateHash(MovementState::Ready);
    const bool hasGivenUp =
        state == AnimationUtils::MovementStateToStateHash(MovementState::Disapointment) &&
        AnimationUtils::GetDirectionType(animator.GetFloat(AnimationUtils::DIRECTION_DISAPOINTMENT_PARAMETR_HASH)) == 0;
    const Ball* ball = (isReady || hasGivenUp) && Grid::BM ? Grid::BM->BallComponent() : nullptr;

    // A replay knows no more of the ball than its place.
    float turn = 0;
    if (ball && ball->Object().IsActive()) {
        const glm::vec3 place = ball->Position(), way = place - std::exchange(_ballPlace, place);
        const bool isSameBall = glm::length(way) < FarthestInAStep;
        turn = DegreesTo(isSameBall ? place + way * (Foresight / engine::Clock::Step) : place, animator.Transform());
    }
    _turn = engine::Lerp(_turn, turn, ShareInAStep);
    const float shoulders =
        ShareOfShoulders * engine::SmoothStep(0, 1, engine::InverseLerp(BesideBody, BehindBody, std::abs(_turn)));
    if (std::abs(_turn) < LeastTurn) return;

    const float head = _turn * (1 - shoulders) / 2;
    animator.BendBone(engine::Bone::Chest, {0, _turn * shoulders, 0});
    animator.BendBone(engine::Bone::Neck, {0, head, 0});
    animator.BendBone(engine::Bone::Head, {0, head, 0});
}
