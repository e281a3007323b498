#include "match/character/motion/MoveParams.h"

#include "engine/base/Format.h"
#include "match/character/adjustment/AdjustmentParametrs.h"

MoveParams MoveParams::Trial(std::shared_ptr<AutoAdjustment::AdjustmentParametrs> plan) {
    const AutoAdjustment::AdjustmentPoint& point = *plan->AdjustmentPoint;
    return {.TargetPos = point.CharacterPos,
            .TotalTime = point.BallTimeToReachReturnPoint,
            .MoveTime = point.MoveTime,
            .Type = CycleStates::Response,
            .IsDelayNextMotion = true,
            .HaveTimeForMotion = point.TimeSpanType != AdjustmentTimeSpanTypes::NotEnough,
            .AdjustmentParametrs = std::move(plan)};
}

std::string MoveParams::ToString() const {
    return engine::Format(
        "Target pos: {0}\nTotal time: {1}\nMove time: {2}\nCycle State: {3}\nIs Delay Next Motion: {4}"
        "\nHave Time For Motion: {5}",
        TargetPos, TotalTime, MoveTime, Type, IsDelayNextMotion, HaveTimeForMotion);
}
