#pragma once

#include <glm/glm.hpp>
#include <span>

#include "match/character/motion/AnimatedMotion.h"

/// The start of a sprint, as the turn-to-sprint tables tell it for the way from `position` to `target`.
struct TurnIntoSprint {
    TurnIntoSprint(glm::vec3 position, glm::vec3 target, PlayerCourtSides side);

    float Distance;  // towards the target
    float Duration;
};

/// Chooses the parts of one motion and works out their speeds. It reads tables and nothing of the scene, so the
/// return planner can try as many motions as it likes.
class MotionBuilder {
public:
    static constexpr float COMPENSATED_TURN_TO_SPRINT_ANIMATION_TIME_RATIO = 0.75f;
    static constexpr float FAILSAVE_SPRINT_RADIUS = 1.5f;
    static constexpr float MIN_SPRINT_SPEED = 5;
    static constexpr float MAX_SPRINT_SPEED = 7.5f;

    struct Runner {
        glm::vec3 Position;
        float DistanceToNet = 0;
        float StartAccelerationSpeed = 0.9f;  // the playback factor at which a sprint begins
        bool UseSprintCurve = true;
    };

    /// An after-point motion comes with its parts; all others come without.
    static void Build(AnimatedMotion& motion, const Runner& runner);

private:
    struct TwoRuns {
        AnimatedMotionPart First, Second;
    };

    MotionBuilder(AnimatedMotion& motion, const Runner& runner);

    void AddParts();
    void AddResponseParts();
    void AddRecoveryParts();
    void AddDisapointmentParts();
    void AddReceiverParts();
    void AddServerParts();

    TwoRuns ChooseRecoveryRuns() const;
    MovementState SecondRun() const;
    bool IsMotionSequnceExecutable(const TwoRuns& runs) const;
    void CrossStepShuffleWideFallbackCheck(TwoRuns& runs) const;
    void AddOrReplaceWithSprint(std::span<const AnimatedMotionPart> runs, float sprintDistance);
    void AddHardChange();

    /// Gives the runs their speeds, and returns how much of the mean speed they still lack.
    float CalculateMotionPartsSpeeds(std::span<AnimatedMotionPart> parts) const;
    float MaxSpeedOf(const AnimatedMotionPart& part) const;

    bool NeedsFailsave() const;
    void ReplaceWithFailsave();
    void TryAddTurnIntoSprint();
    void CompensateDesiredSpeedForTurnSprintAnimation();
    void TryAddStopFromSprintAnimation();
    void AdjustSprintAccelerationCurve(AnimatedMotionPart& sprint);

    AnimatedMotion& _motion;
    MotionParametrs& _parametrs;
    const MotionCategories& _categories;
    std::vector<AnimatedMotionPart>& _parts;
    const Runner& _runner;
    const float _moveTime;
};
