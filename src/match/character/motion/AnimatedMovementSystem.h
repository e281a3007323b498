#pragma once

#include <memory>
#include <string>
#include <string_view>

#include "core/runtime/StepOrder.h"
#include "core/session/OwnedFixedRoutine.h"
#include "engine/animation/Animator.h"
#include "match/character/animation/AnimatorLayerInfo.h"
#include "match/character/animation/CharacterIKController.h"
#include "match/character/animation/LayerWeightBlender.h"
#include "match/character/animation/VisibleEffort.h"
#include "match/character/motion/AnimatedMotionStatistics.h"
#include "match/character/motion/CharacterMotion.h"
#include "match/character/motion/MotionCycleController.h"
#include "match/character/motion/PlaybackSpeed.h"
#include "match/character/motion/ShotSpeedController.h"

struct AnimationTransition;

/// How long the lunges for a missed ball hold the next order, in seconds.
struct CharacterAnimationSystemParemeters {
    float MissShotForehandAnimationDuration = 1.5f;
    float MissShotBackhandAnimationDuration = 1.5f;
};

/// Drives a character's animator during a match: it steers the runs in every physics step, plays the swings, and
/// chooses what follows when either ends. Nothing but the animation's root motion moves the body.
///
/// Every change of state goes through its crossfades, so that a recording can repeat them.
class AnimatedMovementSystem : public CharacterMotion {
public:
    enum class ReadyStatetypes { Common, ReciveServe, PrepareServe, Relaxed, Relaxed2 };

    struct ShotAnimationStartEnevtArgs {
        PlayerCourtSides CourtSide;
        bool IsServe;
    };

    static inline engine::Event<const ShotAnimationStartEnevtArgs&> ShotAnimationStart_E;
    static inline engine::Event<const AnimationTransition&> AnimationCrossfade_E;

    /// The planned return swing of that side's character starts.
    static inline engine::Event<> RecoveryPointForTopPlayer_E, RecoveryPointForBottomPlayer_E;

    static constexpr float IN_SHOT_TRANSITION_DURATION = 0.2f;
    static constexpr float SHOT_TO_READY_TRANSITION_DURATION = 0.3f;
    static constexpr float SHOT_TO_MOVEMENT_TRANSITION_DURATION = 0.3f;
    static constexpr float TO_DISAPOINTMENT_TRANSITION_DURATION = 0.3f;

    /// A slice that is chosen during a topspin is mixed into that swing. A developers' panel switches it.
    static inline bool IsBlendSliceShots = true;

    CharacterAnimationSystemParemeters AnimationSystemParemeters;

    /// The tennis direction in which the animator is told to run.
    float MotionDirection = 0;

    /// The racket has come to where it can strike.
    bool IsAfterShotImpactPhase = false;

    /// The character stands as in a rally, also before a serve.
    bool IsDontUseServeStence = false;

    /// The near player has let go of the stick. The recorder reads and clears it.
    bool IsContinuesMotionEndedOnCurrentFrame = false;

    int Order() const override { return StepOrder::MovementSystem; }

    void UpdateCurrentMotionPosition(glm::vec3 position) override;
    void StopAndSetPosition(glm::vec3 position, bool isUpdateAnimation) override;
    void Reset() override;
    void CancelExecutedAutoadjustmentMotion();

    /// Abandons a return swing that waits for its moment.
    void CancelAutoadjustmentDelay();

    // Swings

    void PlayServeShotAnimation(bool isBounce, bool isHitOnly, bool isOverhead) override;
    void PlayReturnShot(const Plan& plan) override;
    void PlayReturnShot(glm::vec3 shotPosition, ShotTypes shotType) override;
    void OnShotAnimationEnd() override;
    void OnServeTossStart();
    void OnServeTossEnd();
    void SliceBlend(ShotHandTypes handType);

    // Crossfades and poses

    /// The offset is in seconds, which for the runs is also the share of their cycle.
    void CrossFadeToMovementState(MovementState state, float duration, float offset = 0);
    /// Begins it where it fits the steps of a character who goes in that direction.
    void CrossFadeToMovementStateTowards(float direction, MovementState state, float duration);
    void CrossfadeToAnimationState(engine::NameId state, float duration, float offset, bool isUpdateAfter);
    void CrossfadeToAnimationState(const AnimationTransition& transition);

    /// Chooses how the character stands ready. `Common` draws one number from the gameplay generator.
    void SetReadyBlendTreeType(ReadyStatetypes type, bool isImmediate);
    void SetReadyToReadyServeBlend(float ready);
    void SetFistPoseToLeftHand(bool on);
    void SetRelaxedHeadPose(bool on);

    // The planner's calls

    void OnStartMotionExecution(float direction) { MotionDirection = direction; }
    void OnMovementStateChange(const AnimatedMotionPart& part, MovementState previousState, float direction);
    void OnMotionEnd(const MotionEndParams& outcome) override;

    // What is going on

    ::MotionCycleController& MotionCycleController() const { return *_motionCycleController; }
    const ::AnimatorLayerInfo& AnimatorLayerInfo() const { return _animationLayerInfo; }
    CharacterIKController& CharacterIK() { return _characterIK; }
    const AnimatedMotionStatistics& AnimationStatistics() const { return _animationStatistics; }
    const ::PlaybackSpeed& PlaybackSpeed() const { return _playback; }

    const std::shared_ptr<AnimatedMotion>& CurrentMotion() const { return MotionCycleController().CurrentMotion(); }
    const std::shared_ptr<AnimatedMotion>& PreviousMotion() const { return MotionCycleController().PreviousMotion(); }
    MovementState CurrentMovementState() const { return MotionCycleController().CurrentMovementState(); }
    MovementState PreviousMovementState() const { return MotionCycleController().PreviousMovementState; }
    MovementState LastShotMovement() const { return _lastShotMovement; }

    bool IsShotAnimationPlayed() const { return MotionCycleController().CurrentCycleState == CycleStates::Shot; }
    bool IsSprintAnimation() const { return CurrentMovementState() == MovementState::Sprint; }
    bool IsDisapointmentInExecution() const;
    bool IsDisapointmentWithMotionInExecution() const;
    bool IsContinuesMotionInExecution() const;
    bool IsDelayNextMotionDueCurrentAnimation() const override;

    /// The return whose swing waits, because the character has arrived early; or none.
    const Plan& DelayedAdjustmentParametrs() const { return _delayedAdjustmentParametrs; }
    Plan GetExecutedOrDelayedAdjustmentParametrs() const;
    Plan GetPreviousAdjustmentParametrs() const { return PreviousMotion() ? PreviousMotion()->Plan() : nullptr; }
    bool IsAutoAdjustmentMotionInExecution() const { return CurrentMotion() && CurrentMotion()->Plan(); }
    bool IsAutoadjustmentMotionInDelayToShot() const { return _delayedAdjustmentParametrs != nullptr; }
    bool IsVolleyAdjustmentGoingtoExecuteOrInDelayToShot() const;
    bool IsPreviousMotionIsAutoadjustment() const { return GetPreviousAdjustmentParametrs() != nullptr; }
    bool IsPreviousMotionHaveVolleyAdjustment() const;

    // Texts for the developers

    static std::string_view GetAnimatorStateName(const engine::StateInfo& state);
    std::string GetMotionTimingInfo() const;
    std::string GetMotionInfo() const { return CurrentMotion() ? CurrentMotion()->ToString() : ""; }
    std::string GetMotionSpeedInfo() const;
    std::string GetTransitionInfo() const;
    std::string GetAnimatorInfo() const;

protected:
    void OnCreate() override;
    void OnEnable() override;
    void OnDisable() override;
    void OnStep() override;

    void Move(MoveParams& order) override;
    void OnNewServe() override;

private:
    void UpdateCharacterDirection();
    void WriteCustomDirection(const AnimatedMotion& motion);
    void ResetBackwardsDisapointmentRootmotionRotation();
    void UpdatePlaybackSpeed();
    void AnimationStateDetection();
    void ReportNetCrossing();
    void KeepOffTheNet();

    void SetAftermotionBlendTreeType();
    void CrossfadeToNextMovementStateOnMotionEnd(const MotionEndParams& outcome);
    void ShowDisapointment(const AnimatedMotion* canceledMotion);
    void ChooseDisapointment();
    bool WasShotLost() const;
    void LeaveNetZone();

    void StartSwing(MovementState swing, MovementState firstState);
    void StartDelayedReturnShot(const Plan& plan, float earliness);
    engine::FixedRoutine PlayReturnHitFixedCoroutine(Plan plan, float delay);
    void OnShotAnimationImpactPhase();
    void LeaveSwing();

    void OnBallGoingToOut();
    void OnBallReturnShotTime();

    ::MotionCycleController* _motionCycleController = nullptr;  // on the same object
    ShotSpeedController _shotSpeedCurvesController;
    CharacterIKController _characterIK;
    VisibleEffort _visibleEffort;
    LayerWeightBlender _layerWeightBlender;
    ::AnimatorLayerInfo _animationLayerInfo;  // as the step began
    AnimatedMotionStatistics _animationStatistics;
    ::PlaybackSpeed _playback;

    float _readyToReadyServeBlend = 0;
    MovementState _lastShotMovement = MovementState::Ready;
    Plan _delayedAdjustmentParametrs;
    OwnedFixedRoutine _adjustmetnShotDelayFixedCoroutine;

    bool _isDisapointmentMotionCorrected = false;
    bool _isNetCrossingAutobugSent = false;
    glm::vec3 _previousFramePos;

    float _lastMotionTimeError = 0, _lastTransitionOffset = 0, _lastTransitionDirection = 0;
};
