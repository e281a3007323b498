/*
 * Gives the planning of a return its common steps: it samples the ball's flight, turns meetings
 * into evaluated candidates stored in the situation, and compares depths for the character's side.
 * That side is read once, at construction.
 */
#include "match/character/adjustment/Calculation.h"

#include "match/character/adjustment/AutoAdjustmentUtils.h"
#include "match/character/model/Character.h"
#include "match/physics/Ball.h"

using namespace AutoAdjustmentUtils;

namespace AutoAdjustment {

Calculation::Calculation(::Character& character, const ::Ball& ball, const AdjustmentCalculationArgs& args,
                         AdjustmentSituation& situation)
    : Character(character),
      Ball(ball),
      Args(args),
      Situation(situation),
      Side(character.CourtSide()),
      Evaluator(character, args) {}

flight::FlightSummary Calculation::BeforeBounce(float height) const {
    return Ball.Parametrs->summary(height, 0);
}

flight::FlightSummary Calculation::AfterBounce(float height, int bounces) const {
    return Ball.Parametrs->summary(height, bounces);
}

flight::PositionInTime Calculation::ClosestTo(glm::vec3 position) const {
    return Ball.Parametrs->closestTo(position);
}

flight::PositionInTime Calculation::CalcLowestReturnPositionInTime() const {
    const flight::FlightSummary low = AfterBounce(0.4f);
    // The falling pass is preferred because it comes after the rising one and so leaves more time.
    // If the flight has neither, its top is used.
    return low.falling.value_or(low.rising.value_or(low.top));
}

Candidate Calculation::Consider(const std::optional<flight::PositionInTime>& meeting, AdjustmentSubType type) const {
    // No meeting adds nothing and gives null. A meeting is added whatever its evaluation says, so
    // callers must still check whether the point is reachable.
    return meeting ? Situation.Add(Evaluate(*meeting, type)) : nullptr;
}

bool Calculation::IsBehind(glm::vec3 position, glm::vec3 other) const {
    return IsPosition1FartherFromNetThenPosition2(position, other, Side);
}

glm::vec3 Calculation::CorrectPosWithNetBuffer(glm::vec3 position) const {
    constexpr float buffer = MIN_DISTANCE_TO_NET_FOR_VOLLEY_AUTO_ADJUSTMENT;
    // A position too near the net is replaced by the point where the ball's line crosses the
    // buffer depth, so its x can change too. One exactly at the buffer stays.
    return CalcDistanceToNet(position) < buffer ? CalculateTrajectoryIntersetionWithBuffer(buffer, Args, Side)
                                                : position;
}

bool Calculation::IsDeepLobAdjustment() const {
    // The depth is positive when the character stands nearer the net than the bounce: at the
    // bottom, a bounce at z -11 and a character at z -4 give 7.
    return Args.IncomingShotType == ShotTypes::Lob &&
           CalcRelativeDepth(Args.BallTargetPos, CharacterPos(), Side) >= DEEP_LOB_DISAPOINTMENT_DEPTH_TRESHOLD &&
           Apex() >= DEEP_LOB_DISAPOINTMENT_TRAJECTORY_HEIGHT_TRESHOLD;
}

}  // namespace AutoAdjustment
