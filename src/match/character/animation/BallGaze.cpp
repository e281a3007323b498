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

// Shoulders sink so many seconds after a ball has been missed, before the clip comes to its own gesture.
constexpr float SinkFrom = 1.1f, SunkFrom = 1.4f, RiseFrom = 1.5f, RisenFrom = 2;
constexpr float SinkingOfSpine = 10, SinkingOfChest = 16, SinkingOfHead = 8;  // degrees
constexpr engine::NameId Frown = engine::NameIdOf("frown");                   // on the clips of a missed ball

void SinkShoulders(engine::Animator& animator, const engine::StateInfo& state) {
    const float seconds = state.NormalizedTime * state.Length;
    const float share = animator.GetFloat(Frown) *
                        engine::SmoothStep(0, 1, engine::InverseLerp(SinkFrom, SunkFrom, seconds)) *
                        engine::SmoothStep(1, 0, engine::InverseLerp(RiseFrom, RisenFrom, seconds));
    if (share <= 0) return;

    animator.BendBone(engine::Bone::Spine, {share * SinkingOfSpine, 0, 0});
    animator.BendBone(engine::Bone::Chest, {share * SinkingOfChest, 0, 0});
    animator.BendBone(engine::Bone::Head, {share * SinkingOfHead, 0, 0});
}

/// What goes past behind the back is followed over the same shoulder, instead of being looked for over the other.
float DegreesTo(glm::vec3 place, const engine::Transform& body, float turned) {
    const glm::vec3 way = glm::conjugate(body.Rotation()) * (place - body.Position());
    const float shorterTurn = engine::DeltaAngle(turned, std::atan2(way.x, way.z) * engine::Rad2Deg);
    return engine::Clamp(turned + shorterTurn, -FarthestAside, FarthestAside);
}

}  // namespace

void BallGaze::Follow(engine::Animator& animator) {
    const engine::StateInfo state = animator.InTransition() ? animator.Next() : animator.Current();
    const bool isReady = state.Name == AnimationUtils::MovementStateToStateHash(MovementState::Ready);
    const bool isDisapointed = state.Name == AnimationUtils::MovementStateToStateHash(MovementState::Disapointment);
    if (isDisapointed) SinkShoulders(animator, state);
    const bool hasGivenUp =
        isDisapointed &&
        AnimationUtils::GetDirectionType(animator.GetFloat(AnimationUtils::DIRECTION_DISAPOINTMENT_PARAMETR_HASH)) == 0;
    const Ball* ball = (isReady || hasGivenUp) && Grid::BM ? Grid::BM->BallComponent() : nullptr;

    // A replay knows no more of the ball than its place.
    float turn = 0;
    if (ball && ball->Object().IsActive()) {
        const glm::vec3 place = ball->Position(), way = place - std::exchange(_ballPlace, place);
        const bool isSameBall = glm::length(way) < FarthestInAStep;
        const glm::vec3 target = isSameBall ? place + way * (Foresight / engine::Clock::Step) : place;
        turn = DegreesTo(target, animator.Transform(), _turn);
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
