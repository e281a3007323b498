#pragma once

#include <glm/glm.hpp>
#include <memory>

#include "engine/scene/Component.h"
#include "match/character/motion/AfterPointMotion.h"
#include "match/character/motion/AnimatedMotion.h"
#include "match/character/motion/MoveParams.h"

class AnimatedMovementSystem;
class AnimatorLayerInfo;
class Character;

/// Turns a character's move orders into motions, and steps through their parts. It decides; the movement system,
/// which switches it on and calls it in every step, plays.
class MotionCycleController : public engine::Component {
public:
    static constexpr float FAILSAVE_SHOT_RADIUS = 0.5f;
    static constexpr float CHANGE_DIRECTION_HARD_DISTANCE_TRESHOLD = 2;
    static constexpr float DISTANCE_TO_POISTION_TO_COMPLETE_MOTION = 0.3f;

    /// Developers' switches.
    bool UseCustomAfteropintAnimation = false;
    MovementState CustomAfterpointAnimation = MovementState::Ready;
    bool UseSprintCurve = true;

    /// The tennis direction to the target. It keeps its last value while the character stands or swings.
    float AngleToTargetPos = 0;

    CycleStates CurrentCycleState = CycleStates::Ready;
    MovementState PreviousMovementState = MovementState::Ready;
    ::AnimatedMovementSystem* AnimatedMovementSystem = nullptr;

    MovementState CurrentMovementState() const { return _currentMovementState; }
    void SetCurrentMovementState(MovementState state);

    /// The running motion; none while the character stands or swings.
    const std::shared_ptr<AnimatedMotion>& CurrentMotion() const { return _currentMotion; }

    /// The last motion that has ended since the serve, or none.
    const std::shared_ptr<AnimatedMotion>& PreviousMotion() const { return _previusMotion; }

    /// Replaces the running motion without ending it. Both take from the order's time what its one-shots need.
    std::shared_ptr<AnimatedMotion> CreateAndExecuteMotion(MoveParams& order);
    AnimatedMotion CreateMotion(MoveParams& order) const;

    void FixedUpdateCallback();

    /// Ends the current motion, which must be there, and tells the movement system.
    void EndCurrentMotionExecution(bool isCanceled);

    /// These two forget motions without an event.
    void StopMotion() { _currentMotion = nullptr; }
    void OnNewServe() { _currentMotion = _previusMotion = nullptr; }

    DirectionChange GetDirectionChange(glm::vec3 target, glm::vec3 start) const;
    float TurnSprintDistanceInDirection(glm::vec3 target) const;
    float TurnSprintDurationInDirection(glm::vec3 target) const;

    /// As tennis directions: the way to a target, and where the body faces.
    float CalculateAngleToTargetPos(glm::vec3 start, glm::vec3 target) const;
    float CalculateAngleToTargetPos(glm::vec3 target) const {
        return CalculateAngleToTargetPos(RootPosition(), target);
    }
    float CalculateCharacteNetDirection() const;

protected:
    void OnCreate() override;

private:
    MotionParametrs GetMotionParametrs(MoveParams& order) const;
    MotionCategories CategoriseFromMovementGeometry(MoveParams& order) const;
    AfterPointMotion::Situation AfterPointSituation() const;

    void ExecuteMotion(const MoveParams& order);
    void CalculateMovementDistanceAndAngle();
    void EvaluateMotion(AnimatedMotion& motion, const AnimatorLayerInfo& layer);
    void SwitchToNextMovementState(AnimatedMotion& motion);
    float CorrectDirectionsForAnimationsWithRotationRootmotion(AnimatedMotion& motion) const;
    bool IsEndMotion(const AnimatedMotion& motion) const;

    bool IsOnTheWay() const {
        return CurrentCycleState != CycleStates::Ready && CurrentCycleState != CycleStates::Shot;
    }
    glm::vec3 RootPosition() const;
    float DirectionToNetLine() const;

    Character* _character = nullptr;
    float _startAccelerationSpeed = 0.9f;

    glm::vec3 _targetPos;
    float _distance = 0;
    MovementState _currentMovementState = MovementState::Ready;
    std::shared_ptr<AnimatedMotion> _currentMotion, _previusMotion;
};
