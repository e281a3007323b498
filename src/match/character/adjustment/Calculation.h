#pragma once

#include <glm/glm.hpp>

#include "match/character/adjustment/AdjustmentCalculationArgs.h"
#include "match/character/adjustment/AdjustmentSituation.h"
#include "match/character/adjustment/CandidateEvaluator.h"

class Ball;

namespace AutoAdjustment {

/// The planning of one return while it lasts: what the planner, the volley selection and the fallbacks share.
struct Calculation {
    static constexpr float MIN_DISTANCE_TO_NET_FOR_VOLLEY_AUTO_ADJUSTMENT = 1.3f;
    static constexpr float DEEP_LOB_DISAPOINTMENT_TRAJECTORY_HEIGHT_TRESHOLD = 3.5f;
    static constexpr float DEEP_LOB_DISAPOINTMENT_DEPTH_TRESHOLD = 4;

    Calculation(::Character& character, const ::Ball& ball, const AdjustmentCalculationArgs& args,
                AdjustmentSituation& situation);

    ::Character& Character;
    const ::Ball& Ball;
    const AdjustmentCalculationArgs& Args;
    AdjustmentSituation& Situation;
    const PlayerCourtSides Side;
    const CandidateEvaluator Evaluator;

    glm::vec3 CharacterPos() const { return Args.CurrentCharacterPos_XZPlane; }

    /// Where the ball passes a height, and its top, before and after its first bounce.
    flight::FlightSummary BeforeBounce(float height) const;
    flight::FlightSummary AfterBounce(float height, int bounces = 1) const;
    flight::PositionInTime ClosestTo(glm::vec3 position) const;
    float Apex() const { return BeforeBounce(1).top.position.y; }

    /// The last point at which the ball is still well above the ground.
    flight::PositionInTime CalcLowestReturnPositionInTime() const;

    AdjustmentPoint Evaluate(const flight::PositionInTime& meeting, AdjustmentSubType type) const {
        return Evaluator.CalcAdjustmentPoint(meeting, type);
    }

    /// Evaluates a meeting with the ball and adds it to the situation. Returns none for a point that the ball never
    /// reaches.
    Candidate Consider(const std::optional<flight::PositionInTime>& meeting, AdjustmentSubType type) const;

    /// Whether `position` is farther from the net than `other`, on the character's side.
    bool IsBehind(glm::vec3 position, glm::vec3 other) const;

    /// Moves a position back along the ball's line until there is room for a volley.
    glm::vec3 CorrectPosWithNetBuffer(glm::vec3 position) const;

    bool IsDeepLobAdjustment() const;
};

}  // namespace AutoAdjustment
