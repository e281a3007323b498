#include "match/physics/flight/LobPlanner.h"

#include <limits>

#include "match/physics/flight/PhysicConsts.h"

namespace flight {

float LobPlanner::ChooseHeight(float lowest, float middle, float highest) const {
    constexpr float HopelessMargin = -5;

    const Choice low = CalcSuggestedLobHeightRange(false, lowest, middle);
    const Choice high = CalcSuggestedLobHeightRange(true, middle, highest);
    if (low.BestMargin < HopelessMargin) return high.Height;
    return low.BestMargin - high.BestMargin > HighLobDistDifference ? low.Height : high.Height;
}

LobPlanner::Choice LobPlanner::CalcSuggestedLobHeightRange(bool isHigh, float lowest, float highest) const {
    float bestScore = std::numeric_limits<float>::lowest();
    Choice choice{0, bestScore};
    for (float height = lowest; height <= highest; height += LobStep) {
        const Chase chase = CalcSuggestedLobHeightCore(height);
        choice.BestMargin = engine::Max(chase.Margin, choice.BestMargin);
        if (const float score = isHigh ? chase.Run : chase.Margin; score > bestScore) {
            bestScore = score;
            choice.Height = height;
        }
    }
    return choice;
}

LobPlanner::Chase LobPlanner::CalcSuggestedLobHeightCore(double height) const {
    namespace SimMath = engine::SimMath;
    constexpr double G = Gravity;

    const float distance = glm::length(_start - _target);
    const double range = distance * Gravity;
    const double up = std::sqrt((height + height) * G);
    const double along = range / (up + up);
    const double speed = std::sqrt(up * up + along * along);
    // The arcsine gives the flatter of the two flights of this speed, also where the lob is steeper than 45 degrees.
    const double angle = SimMath::Asin(range / (speed * speed)) * 0.5;
    const double cosine = SimMath::Cos(angle);
    const double slope = SimMath::Tan(angle);
    const double curvature = G / (cosine * (speed * ((speed + speed) * cosine)));
    const double discriminant = slope * slope + curvature * -4 * _opponent.MaxSmashHeight;

    if (discriminant < 0) {
        // Never above the opponent's smash: it can be taken anywhere behind the net.
        const double landing = (speed + speed) * SimMath::Sin(angle) / G;
        const double meeting = FindReceivingPoint(landing * -_start.z / (_target.z - _start.z), landing);
        const double run = meeting * _opponent.Speed;
        return {static_cast<float>(DistanceToOpponent(meeting, landing) - run), static_cast<float>(run), false};
    }

    const double fallsIntoReachAt = (slope + std::sqrt(discriminant)) / (curvature + curvature);
    const double landing = distance / (speed * cosine);
    const double meeting = FindReceivingPoint(fallsIntoReachAt / (speed * cosine), landing);
    const double turning = (meeting - TimeForTwoTurnAnimations) * _opponent.Speed;
    const double backpedaling =
        (meeting - TimeForTwoTurnAnimations * 0.5f) * (_opponent.Speed * _opponent.BackpedalingShare);
    const double run = engine::Max(turning, backpedaling);
    return {static_cast<float>(DistanceToOpponent(meeting, landing) - run), static_cast<float>(run),
            turning > backpedaling};
}

double LobPlanner::FindReceivingPoint(double earliest, double landing) const {
    constexpr int Spans = 10;

    const double step = (landing - earliest) / Spans;
    double nearest = std::numeric_limits<double>::max();
    double meeting = 0;
    double time = earliest;
    // Counted as well as timed: the step is zero for a lob aimed at the net line.
    for (int moment = 0; moment <= Spans && time <= landing; ++moment, time += step) {
        if (const double distance = DistanceToOpponent(time, landing); distance < nearest) {
            nearest = distance;
            meeting = time;
        }
    }
    return meeting;
}

float LobPlanner::DistanceToOpponent(double time, double landing) const {
    return glm::length(engine::LerpUnclamped(_start, _target, static_cast<float>(time / landing)) - _opponent.Position);
}

}  // namespace flight
