#pragma once

#include <functional>
#include <glm/glm.hpp>
#include <memory>
#include <optional>
#include <string>

#include "core/session/OwnedFixedRoutine.h"
#include "core/types/PlayerCourtSides.h"
#include "core/types/ShotTypes.h"
#include "match/character/model/CharacterComponent.h"
#include "match/character/motion/MoveParams.h"
#include "match/input/MovePoint.h"

namespace engine {
class Animator;
}
struct AnimatedMotion;
struct HitBallEventArgs;

/// The one door through which anybody moves a character: Character::Motion. It decides whether and when an order is
/// carried out, and never moves the character itself; AnimatedMovementSystem turns the order into animation.
class CharacterMotion : public CharacterComponent {
public:
    using MoveParams = ::MoveParams;
    using Plan = std::shared_ptr<AutoAdjustment::AdjustmentParametrs>;

    enum class GlobalAnimationStates { GameLocomotion, ClubViewAnimations };

    struct MotionEndParams {
        bool IsShotMotion = false;  // it is the end of a swing
        float MotionTimeError = 0;  // negative when the character arrived early
        bool UseStopAnimation = false;
        bool IsMotionCanceled = false;
        std::shared_ptr<AnimatedMotion> PreviousMotion;  // the one that has ended; none for a swing

        std::string ToString() const;
    };

    struct CharacterMoveToEventArgs {
        PlayerCourtSides PlayerCourtSide;
        ::MoveParams MoveParams;
        std::shared_ptr<AnimatedMotion> Motion;
    };

    struct SetMovePointEventArgs {
        std::optional<glm::vec3> Position;  // none when the point was cleared
        PlayerCourtSides CourtSide;
        bool IsExecuted = false;
        bool IsAutoadjustment = false;
        bool IsFastMotion = false;
        bool IsContinuesMotion = false;

        bool IsExist() const { return Position.has_value(); }
    };

    struct MotionEndEventArgs {
        CharacterMotion::MotionEndParams MotionEndParams;
        PlayerCourtSides CourtSide;
        std::shared_ptr<AnimatedMotion> Motion;  // at a swing's end, the last one before the swing
        bool IsMotionBeforeReturnShot;
        ::Character* Character;
    };

    struct StopAndSetPositionEventArgs {
        glm::vec3 Position;
        PlayerCourtSides CourtSide;
    };

    struct RecoveryStatusEventArgs {
        PlayerCourtSides CharacterSide;
        bool IsMissingRecovery;
        bool IsRecoveryPointSet;
        bool IsCharacterNearCourtMiddle;
    };

    /// An order starts to run.
    static inline engine::Event<const CharacterMoveToEventArgs&> CharacterMoveTo_E;

    /// The next or the executed move point was set or cleared.
    static inline engine::Event<const SetMovePointEventArgs&> SetMovePoint_E;

    /// Raised at the start of UpdateCurrentMotionPosition, with the character's side and the target as it was asked
    /// for.
    static inline engine::Event<PlayerCourtSides, glm::vec3> MotionRetargeted_E;

    /// A motion or a swing has ended.
    static inline engine::Event<const MotionEndEventArgs&> MotionEnd_E;

    static inline engine::Event<const StopAndSetPositionEventArgs&> StopAndSetPosition_E;

    /// Raised before each of the opponent's strikes but the serve: tells whether the character has got back into
    /// position.
    static inline engine::Event<const RecoveryStatusEventArgs&> RecoveryStatus_E;

    /// A plain move aims to arrive this long before the ball is struck back.
    static constexpr float RecoveryTimeBuffer = 0.5f;

    /// Orders are ignored while this is off.
    bool IsExecuteMotions = true;

    /// Accepted orders wait while this is set: from the start of the run to a return until the swing is over.
    bool IsDelayingNextMotion = false;

    /// The seconds that the player has taken to order the way back.
    float RecoveryTimer = 0;

    /// The pending order and the running one, as they are shown and recorded.
    std::optional<MovePoint> NextMovePoint, ExecutedMovePoint;

    /// Orders a move. An accepted order replaces the pending one and runs in the next step at the earliest. A refused
    /// order has no effect: while a run to a return is pending, every other order is refused.
    void SetMovePoint(MoveOrder order);

    /// The referee's order between two points. It replaces whatever is pending.
    void MoveToAfterpointPos(glm::vec3 position, std::function<void()> motionEndCallback);

    /// Gives the running motion another target. It is no new order, and only MotionRetargeted_E tells of it.
    virtual void UpdateCurrentMotionPosition(glm::vec3 position) = 0;

    /// Puts the character in a place, facing the net. The pending order and the running motion are dropped: there is no
    /// MotionEnd_E.
    virtual void StopAndSetPosition(glm::vec3 position, bool isUpdateAnimation);

    /// Puts the character in a place as StopAndSetPosition does, ready to play. If it is near, the picture shows the
    /// character walk there.
    void StepUpTo(glm::vec3 position);

    /// Called at the start of a match. Draws one number from the gameplay generator.
    virtual void Reset() = 0;

    /// Drops the pending order and lets later ones through.
    void CancelDelayMotion();

    /// Orders the executed point again, or else the next one: for a replay that takes over.
    void ApplyCurrentPoints();
    void SetMovePoints(std::optional<glm::vec3> next, std::optional<glm::vec3> executed);

    virtual void PlayServeShotAnimation(bool isBounce, bool isHitOnly, bool isOverhead) = 0;
    virtual void PlayReturnShot(const Plan& plan) = 0;
    virtual void PlayReturnShot(glm::vec3 shotPosition, ShotTypes shotType) = 0;

    /// Called by the clip's event at the end of a swing, or by the match behaviour when it strikes while no swing
    /// plays.
    virtual void OnShotAnimationEnd();

    std::optional<glm::vec3> NextMotionPosition() const { return PositionOf(NextMovePoint); }
    std::optional<glm::vec3> ExecutedMotionPosition() const { return PositionOf(ExecutedMovePoint); }
    bool HasExecutedOrNextMovePoint() const { return NextMovePoint || ExecutedMovePoint; }

    /// The pending order, or none.
    const MoveParams* QueueMoveParams() const {
        return _delayMoveFixedCoroutine.IsRunning() ? _queueMoveParams.get() : nullptr;
    }

    bool IsMoving() const { return false; }  // no character is ever moved by code
    bool IsMovingAnimation() const { return _isMovingAnimation; }
    bool IsIdleAnimation() const { return _isIdleAnimation; }
    bool IsHitAnimation() const { return _isHitAnimation; }

    /// True while a motion runs.
    bool IsMotionexecuted() const { return _isMotionExecuted; }
    bool IsAutoAdjustmentMotionGoingToExecute() const { return _isAutoAdjustmentMotionGoingToExecute; }

    /// Whether the way back into position was ordered since this character's last strike.
    bool IsRecoveryMotionExecuted() const { return _isRecoveryMotionExecuted; }
    std::string GetRecoveryLog() const;

    /// Whether the character may sprint now. Nobody sprints to his place for a serve.
    bool IsGameStateAllowedFastRecovery() const;

    engine::Animator& Animator() const;
    void SetGlobalAnimationState(GlobalAnimationStates state);
    void SwitchRootMotion(bool on, float delayInGameSeconds);

    ShotHandTypes GetShotHandType(glm::vec3 shotTarget) const;

    /// In degrees. GetAngleToNet is the angle between where the character faces and the way to the net line;
    /// GetOrientation is its yaw.
    float GetAngleToNet() const;
    float GetOrientation() const { return EulerAngles().y; }

    /// The rotation of the character's root, in degrees.
    glm::vec3 EulerAngles() const;

    void ResetCharacterRotation();
    void SetPosition(glm::vec3 position);

    /// Keeps a target half a metre short of the net, on the way there from where the character stands.
    glm::vec3 CorrectMovePoint(glm::vec3 target) const;

    /// A point inside the zone at the net goes straight back to its edge, and `additionalShift` farther.
    glm::vec3 CorrectPointWithNetBuffer(glm::vec3 point, float additionalShift) const;

    /// What kind of motion the game state calls for: the next one, or the one that runs.
    CycleStates GetMoveType(bool isNextState) const;

protected:
    void OnFrame() override;

    /// Starts the order in place of the running motion.
    virtual void Move(MoveParams& order) = 0;

    /// A reaction is playing that no order may cut short.
    virtual bool IsDelayNextMotionDueCurrentAnimation() const = 0;

    virtual void OnMotionEnd(const MotionEndParams& outcome);
    virtual void OnNewServe();
    void OnMatchStart();
    void OnMatchEnd();
    void OnGoal();
    void OnPreHitBall(HitBallEventArgs& hit);
    void OnHitBall(const HitBallEventArgs& hit);

    /// False when the rules of the serve forbid the move.
    bool CorrectAndCheckAvaliabilityOfMovePosition(glm::vec3& target, bool needCorrectMovePoint) const;
    /// With a plan, until the ball reaches its return point; the character may be too slow for that.
    float GetMotionTime(glm::vec3 target, const Plan& plan, bool isFastMotion, bool isFullSpeed, bool& haveTime) const;
    float CalcRecoveryMoveTime(glm::vec3 target, bool isFastMotion, bool isFullSpeed) const;

    void SetNextMovePoint(const MoveParams* order) { PublishMovePoint(order, /*isExecuted*/ false); }
    void SetExecutedMovePoint(const MoveParams* order) { PublishMovePoint(order, /*isExecuted*/ true); }
    void ClearNextMovePoint() { SetNextMovePoint(nullptr); }
    void ClearExecutedMovePoint() { SetExecutedMovePoint(nullptr); }

    glm::vec3 RootPosition() const;
    PlayerCourtSides CourtSide() const;

    bool _isMovingAnimation = false, _isIdleAnimation = false, _isHitAnimation = false;
    bool _isMotionExecuted = false;

private:
    static std::optional<glm::vec3> PositionOf(const std::optional<MovePoint>& point) {
        return point ? std::optional(point->Position) : std::nullopt;
    }

    MoveParams Accept(MoveOrder order) const;
    bool IsFastMotionPossibleForCharacter() const;
    engine::FixedRoutine DelayMoveFixedCoroutine(std::shared_ptr<MoveParams> order);
    void DropPendingOrder();
    void PublishMovePoint(const MoveParams* order, bool isExecuted);

    OwnedFixedRoutine _delayMoveFixedCoroutine;
    std::shared_ptr<MoveParams> _queueMoveParams;
    std::function<void()> _motionEndCallback;
    bool _isAutoAdjustmentMotionGoingToExecute = false;
    bool _isRecoveryMotionExecuted = false;
    bool _isApplyRootmotion = false;

    // Every step asks for the angles more than once, and in most steps nobody turns.
    mutable glm::quat _knownRotation{1, 0, 0, 0};
    mutable glm::vec3 _knownAngles{0};
};
