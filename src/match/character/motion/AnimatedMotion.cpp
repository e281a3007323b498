#include "match/character/motion/AnimatedMotion.h"

#include <algorithm>

#include "core/types/GameplayExtentions.h"
#include "engine/base/Format.h"
#include "engine/scene/Clock.h"
#include "match/character/animation/AnimationCustomTables.h"
#include "match/character/animation/AnimationUtils.h"

namespace {

constexpr float InterruptionTurnTime = 0.05f;

}  // namespace

AnimatedMotion::AnimatedMotion(::MotionParametrs parametrs) : MotionParametrs(std::move(parametrs)) {
    if (!Categories().IsInterruptPreviousMotion) return;
    AngleBlender.emplace().Init(Categories().PreviousDirection, Categories().TargetDirection, InterruptionTurnTime,
                                engine::Clock::Step);
}

const AnimatedMotionPart* AnimatedMotion::NextMotionPart() const {
    return ExecutedPartIndex + 1 < MotionParts.size() ? &MotionParts[ExecutedPartIndex + 1] : nullptr;
}

float AnimatedMotion::MoveTimeWithOneShotAnimations() const {
    float time = MotionParametrs.MoveTime;
    if (IsHardDirectionChangeMotion()) time += AnimationCustomTables::CHANGE_HARD_ANIMATION_DURATION;
    if (IsStopFromSprintMotion()) time += AnimationCustomTables::STOP_FROM_SPRINT_ANIMATION_DURATION;
    return time;
}

float AnimatedMotion::AvarageSpeed() const {
    float speed = 0;
    for (const auto& part : MotionParts) speed += part.DesiredSpeed * part.TargetDuration / MotionParametrs.MoveTime;
    return speed;
}

AnimatedMotionPart* AnimatedMotion::GetMotionPartWithMovement(MovementState state) {
    const auto part = std::ranges::find(MotionParts, state, &AnimatedMotionPart::MovementState);
    return part == MotionParts.end() ? nullptr : &*part;
}

bool AnimatedMotion::ContainsMovementState(MovementState state) const {
    return std::ranges::find(MotionParts, state, &AnimatedMotionPart::MovementState) != MotionParts.end();
}

bool AnimatedMotion::IsHardDirectionChangeMotion() const {
    return std::ranges::any_of(MotionParts, &AnimatedMotionPart::IsHardChangeDirectionAnimation);
}

bool AnimatedMotion::IsTurnSprintMotion() const {
    return ContainsMovementState(MovementState::TurnSprint) || ContainsMovementState(MovementState::TurnSprint_NoJump);
}

MovementState AnimatedMotion::GetRelaxedState() const {
    for (const AnimatedMotionPart& part : MotionParts) {
        const MovementState state = part.MovementState;
        if (state == MovementState::Relaxed_3 || state == MovementState::Relaxed_4) return state;
    }
    return MovementState::None;
}

AngleBlender* AnimatedMotion::GetActiveAngleBlender() {
    for (auto* blender : {&AngleBlender, &ExecutedMotionPart().AngleBlender}) {
        if (*blender && !(*blender)->IsBlendComplete) return &**blender;
    }
    return nullptr;
}

float DynamicMotionParametrs::Angle() const {
    const float direction =
        AnimationUtils::CalculateAngleToTargetPos(glm::vec3(0), WayToTarget, PlayerCourtSides::BottomPlayer);
    return direction > 0.5f ? direction - 1 : direction;
}

void AnimatedMotion::UpdateMotion(glm::vec3 characterPos, float stepLength) {
    const glm::vec3 way = MotionParametrs.TargetPos - characterPos;

    ::DynamicMotionParametrs& live = DynamicMotionParametrs;
    live.WayToTarget = IsBottom(MotionParametrs.CourtSide) ? way : -way;
    live.DistanceToTarget = glm::length(way);
    live.Duration += stepLength;
    live.TimeToTarget = MotionParametrs.MoveTime - live.Duration;
}

std::string AnimatedMotion::ToString() const {
    std::string text = engine::Format("{0}: {1:0.00} m towards {2:0.00} in {3:0.00} s{4}", MotionParametrs.CycleState,
                                      MotionParametrs.TotalDistance, Categories().TargetDirection,
                                      MotionParametrs.MoveTime, MotionParametrs.HaveTimeForMotion ? "" : ", too late");
    for (const AnimatedMotionPart& part : MotionParts) {
        text += part.IsOneShot ? engine::Format("\n{0}", part.MovementState)
                               : engine::Format("\n{0} for {1:0.00} s at {2:0.0} m/s", part.MovementState,
                                                part.TargetDuration, part.DesiredSpeed);
    }
    return text;
}
