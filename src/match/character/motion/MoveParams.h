#pragma once

#include <functional>
#include <glm/glm.hpp>
#include <memory>
#include <string>

#include "match/character/motion/CycleStates.h"

namespace AutoAdjustment {
struct AdjustmentParametrs;
}

/// What somebody asks of a character: CharacterMotion::SetMovePoint.
struct MoveOrder {
    glm::vec3 Target;

    /// What the move is for. `None` lets the character's game state decide.
    CycleStates CycleState = CycleStates::None;

    /// Once this order runs, later ones wait until the swing is over.
    bool IsDelayNextMotion = false;

    /// Keeps the target on the character's own side of the net.
    bool NeedCorrectMovePoint = true;

    bool IsFastMotion = false;

    /// Steered with a stick, at full speed.
    bool IsContinuesMotion = false;

    /// The return that the move leads to.
    std::shared_ptr<AutoAdjustment::AdjustmentParametrs> AdjustmentParametrs;

    std::function<void()> MotionEndCallback;
};

/// An accepted order on its way to the planner, which changes its time and its time flag.
struct MoveParams {
    glm::vec3 TargetPos;
    float TotalTime = 0;  // as computed when the order was accepted
    float MoveTime = 0;
    CycleStates Type = CycleStates::Ready;
    bool IsDelayNextMotion = false;
    bool HaveTimeForMotion = false;
    std::shared_ptr<AutoAdjustment::AdjustmentParametrs> AdjustmentParametrs;
    bool IsFastMotion = false;
    bool IsContinuesMotion = false;
    std::function<void()> MotionEndCallback;

    /// The order that this plan would give, for a motion that is only tried.
    static MoveParams Trial(std::shared_ptr<AutoAdjustment::AdjustmentParametrs> plan);

    bool IsAutoadjustment() const { return AdjustmentParametrs != nullptr; }

    /// Never to 0 or below: speeds are distances divided by it.
    void SetMoveTime(float seconds) { MoveTime = PositiveTime(seconds); }
    static float PositiveTime(float seconds) { return seconds > 0 ? seconds : 0.001f; }

    std::string ToString() const;
};
