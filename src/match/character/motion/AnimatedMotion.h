#pragma once

#include <cstddef>
#include <optional>
#include <string>
#include <vector>

#include "match/character/motion/AnimatedMotionPart.h"
#include "match/character/motion/MotionParametrs.h"

/// The live values of a running motion.
struct DynamicMotionParametrs {
    float DistanceToTarget = 0;
    float TimeToTarget = 0;
    float Duration = 0;
    glm::vec3 WayToTarget{0};  // as the character's side sees it

    /// The direction to the target, from -0.5 to 0.5.
    float Angle() const;
};

/// The animator states that carry a character to a target, in playing order. MotionCycleController plans and plays
/// it; whoever is told of it may keep it.
struct AnimatedMotion {
    explicit AnimatedMotion(::MotionParametrs parametrs);

    ::MotionParametrs MotionParametrs;
    std::vector<AnimatedMotionPart> MotionParts;

    /// The playback speed may be capped at the character's speed skill.
    bool IsClampWithCharacterSpeed = true;
    bool IsTurnSprintTimeCompensated = false;

    /// Turns from the direction of the motion that this one interrupts.
    std::optional<::AngleBlender> AngleBlender;

    /// The reaction that follows a run for a ball out of reach.
    MovementState AfterMotionMovement = MovementState::None;

    std::size_t ExecutedPartIndex = 0;
    float Duration = 0;
    float DistanceToTarget = 0;
    bool IsMotionExecuted = false;  // it has run to its end
    ::DynamicMotionParametrs DynamicMotionParametrs;

    ::MotionCategories& Categories() { return MotionParametrs.MotionCategories; }
    const ::MotionCategories& Categories() const { return MotionParametrs.MotionCategories; }

    /// The return that it leads to, or none.
    const std::shared_ptr<AutoAdjustment::AdjustmentParametrs>& Plan() const {
        return Categories().AdjustmentParametrs;
    }

    /// Throws for a motion without parts.
    AnimatedMotionPart& ExecutedMotionPart() { return MotionParts.at(ExecutedPartIndex); }
    const AnimatedMotionPart& ExecutedMotionPart() const { return MotionParts.at(ExecutedPartIndex); }
    const AnimatedMotionPart* NextMotionPart() const;

    float DistancePass() const { return MotionParametrs.TotalDistance - DistanceToTarget; }
    float TimeToMotionEnd() const { return MotionParametrs.MoveTime - Duration; }
    float MoveTimeWithOneShotAnimations() const;
    float AvarageSpeed() const;

    /// The first part that plays the state, or none.
    AnimatedMotionPart* GetMotionPartWithMovement(MovementState state);
    bool ContainsMovementState(MovementState state) const;
    bool IsHardDirectionChangeMotion() const;
    bool IsStopFromSprintMotion() const { return ContainsMovementState(MovementState::StopFromSprint); }
    bool IsTurnSprintMotion() const;

    /// Relaxed_3 or Relaxed_4 if it plays one of them, else None.
    MovementState GetRelaxedState() const;

    /// The blender that turns the character now: the motion's own, or after that the one of the executed part, or none.
    ::AngleBlender* GetActiveAngleBlender();

    void UpdateMotion(glm::vec3 characterPos, float stepLength);

    std::string ToString() const;
};
