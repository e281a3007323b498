#pragma once

#include <glm/glm.hpp>

#include "core/types/PlayerCourtSides.h"
#include "core/types/ShotTypes.h"
#include "match/character/adjustment/AdjustmentShotTypes.h"
#include "match/character/adjustment/AdjustmentSubType.h"
#include "match/character/motion/MovementState.h"

class Ball;
struct AdjustmentCalculationArgs;
namespace AutoAdjustment {
struct AdjustmentParametrs;
}

/// Small questions about the court, the incoming ball and the swings. Depth is z, width is x; the bottom side has the
/// smaller z, and side None counts as the top.
namespace AutoAdjustmentUtils {

inline constexpr float BASE_LINE = 11.89f;
inline constexpr float NEAR_TRAJECTORY_AREA_WIDTH = 1;

/// The centre of the loaded club's court.
glm::vec3 CourtCenter();

// Distances

float CalcDistanceToNet(glm::vec3 position);
float CalcDistanceToCourtCenterAxis(glm::vec3 position);

/// The distance to the baseline of the position's half; negative behind it.
inline float CalcDistanceToBaseLine(glm::vec3 position) {
    return BASE_LINE - CalcDistanceToNet(position);
}

/// The distance from `target` to the endless line through `start` and `end`.
float CalcDistanceToVector(glm::vec3 start, glm::vec3 end, glm::vec3 target);
float CalcDistanceToVector_XZPlane(glm::vec3 start, glm::vec3 end, glm::vec3 target);

/// How far `to` lies towards the net from `from`.
float CalcRelativeDepth(glm::vec3 from, glm::vec3 to, PlayerCourtSides side);

// Sides and depths

/// Whether `position1` lies farther back by more than `shift`. This compares depths as seen from `side`, so it tells
/// who is farther from the net only on that side's half.
bool IsPosition1FartherFromNetThenPosition2(glm::vec3 position1, glm::vec3 position2, PlayerCourtSides side,
                                            float shift = 0);

/// The net line belongs to neither side.
inline bool IsPositionOnCourtSide(glm::vec3 position, PlayerCourtSides side, glm::vec3 courtCenter) {
    return IsPosition1FartherFromNetThenPosition2(position, courtCenter, side);
}

inline bool IsPositionOnCourtSide(PlayerCourtSides side, glm::vec3 position) {
    return IsPositionOnCourtSide(position, side, CourtCenter());
}

inline bool IsPositionInRightCourtHalf(glm::vec3 position) {
    return position.x - CourtCenter().x > 0;
}

inline bool IsPositionCloserToNetByDepth(glm::vec2 position, float maxDistance) {
    return maxDistance >= CalcDistanceToNet({position.x, 0, position.y});
}

/// Whether the position lies inside the band around `centerDepth`, whose edges do not belong to it.
bool IsPositionInDepthBuffer(glm::vec3 position, float centerDepth, float towardsNet, float awayFromNet,
                             PlayerCourtSides side);
bool IsPositionBehindDepthBuffer(glm::vec3 position, float centerDepth, float awayFromNet, PlayerCourtSides side);

// The incoming ball

/// Whether the position is nearer to the net than the ball's next contact.
bool IsPositionBeforeBounce(glm::vec3 position, const Ball& ball, glm::vec3 courtCenter);
bool IsPositionInTrajectoryCorridor(glm::vec3 position, const AdjustmentCalculationArgs& args);

/// Where the ball's line on the ground has this z, or this distance from the net on that side. Both throw for a line
/// along the net, which no strike has.
glm::vec3 CalculateTrajectoryCrossingAtDepth(float depth, const AdjustmentCalculationArgs& args);
glm::vec3 CalculateTrajectoryIntersetionWithBuffer(float bufferDepth, const AdjustmentCalculationArgs& args,
                                                   PlayerCourtSides side);

/// 0 when the next shot sends the ball back the way it came, or when there is none; 1 when it lets it go straight on.
float CalcShotDirectionChange(glm::vec3 newShotStart, const AdjustmentCalculationArgs& args);

// Swings

bool IsSmashAdjustmentType(AdjustmentSubType type);
bool IsGeneralVolleyAdjustmentShotType(AdjustmentShotTypes swing);
bool IsQuickVolleyAdjustmentShotType(AdjustmentShotTypes swing);
bool IsTwoStateShotType(AdjustmentShotTypes swing);

inline bool IsDifficultStretchVolleyShotType(AdjustmentShotTypes swing) {
    return swing == AdjustmentShotTypes::DifficultStretchVolley;
}

/// The state that plays the swing. Every hand but the forehand counts as backhand. Throws for None.
MovementState GetShotMovementState(AdjustmentShotTypes shotType, ShotHandTypes handType);
MovementState GetShotMovementState(const AutoAdjustment::AdjustmentParametrs& plan);

}  // namespace AutoAdjustmentUtils
