#pragma once

#include <glm/glm.hpp>

#include "match/character/adjustment/AdjustmentCalculationArgs.h"
#include "match/character/adjustment/AdjustmentPoint.h"

/// The answer for one run and one swing; see AdjustmentPoint, which takes it over.
struct AdjustmentReachabilityParametrs {
    bool CanReachDestinationInTime;
    AdjustmentTimeSpanTypes TimeSpanType;
    float ExtraTime;
    float MoveTime;
    float DesiredSpeed;
    float TimeBuffer;
    float ModifiedCharacterSpeed;
};

namespace AutoAdjustment {

/// Can the character run to a place and swing before the ball is there? Plain arithmetic over one calculation.
class Reachability {
public:
    static constexpr float MIN_ADJUSTMENT_DISTANCE_FOR_STAMINA_INFUENCE = 2;

    struct Run {
        glm::vec3 Target;  // where the swing starts
        float BallTime;
        AdjustmentShotTypes Swing;
        ShotHandTypes Hand;
        ::DirectionChange DirectionChange = ::DirectionChange::None;
        bool IsSideOnly = false;  // the swing's step forwards was left out of the target
        bool IsBeforeBounce = false;

        /// The motion that was tried, for what its turn or its stop costs; none at first.
        const AnimatedMotion* Motion = nullptr;
    };

    Reachability(const AdjustmentCalculationArgs& args, PlayerCourtSides side, float characterSpeed)
        : _args(args), _side(side), _characterSpeed(characterSpeed) {}

    AdjustmentReachabilityParametrs CanReachDestinationInTime(const Run& run) const;

private:
    float RunningDistance(const Run& run) const;
    float CalcAdjustmentCharacterMaxSpeed(const Run& run, float distance) const;

    /// A margin for runs that are fast, or that bend a fast run sharply.
    float CalcTimeBuffer(glm::vec3 target, float desiredSpeed) const;

    const AdjustmentCalculationArgs& _args;
    PlayerCourtSides _side;
    float _characterSpeed;
};

}  // namespace AutoAdjustment
