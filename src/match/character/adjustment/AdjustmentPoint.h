#pragma once

#include <glm/glm.hpp>
#include <memory>
#include <string>

#include "core/types/ShotTypes.h"
#include "engine/base/Enum.h"
#include "match/character/adjustment/AdjustmentShotTypes.h"
#include "match/character/adjustment/AdjustmentSubType.h"
#include "match/character/motion/DirectionChange.h"

struct AnimatedMotion;

/// How much time a return leaves: enough for a normal swing, only for a difficult one, or for none.
enum class AdjustmentTimeSpanTypes { Perfect, ExtraPerfect, Barely, NotEnough };
ENUM_NAMES(AdjustmentTimeSpanTypes, Perfect, ExtraPerfect, Barely, NotEnough)

enum class SpinType { Flat, Topspin, Backspin };
ENUM_NAMES(SpinType, Flat, Topspin, Backspin)

/// How a miss is shown.
enum class AdjustmentDisapointmentTypes { None, Common, StretchShot };
ENUM_NAMES(AdjustmentDisapointmentTypes, None, Common, StretchShot)

/// How a lob out of reach is answered.
enum class LobResponceDisapointmentTypes { None, FailsaveSmash, RunToTrajectory, RunToAfterbounce, FailvaseOverhead };
ENUM_NAMES(LobResponceDisapointmentTypes, None, FailsaveSmash, RunToTrajectory, RunToAfterbounce, FailvaseOverhead)

namespace AutoAdjustment {

/// One way to return a ball: where to stand, where to meet it, with which swing, and how much time that leaves.
/// Times count from the moment the plan takes effect. A new point counts as unreachable until it has been evaluated.
struct AdjustmentPoint {
    AdjustmentSubType PointType = AdjustmentSubType::None;

    glm::vec3 CharacterStartPos;
    glm::vec3 CharacterPos;  // where the swing starts
    glm::vec3 BallReturnPos;
    float BallTimeToReachReturnPoint = 0;

    AdjustmentShotTypes AdjustmentShotType = AdjustmentShotTypes::None;
    ShotHandTypes HandType = ShotHandTypes::None;
    ::SpinType SpinType = ::SpinType::Topspin;
    float ShotDirection = 0;  // of the run inside a two-state swing; -1 for other swings
    bool IsSmashPoint = false;

    bool IsReachableByDistance = false;  // never for a difficult swing
    bool IsReachableByHeight = false;
    bool IsReachableByBounce = true;  // the ball is not yet too low before its second bounce

    AdjustmentTimeSpanTypes TimeSpanType = AdjustmentTimeSpanTypes::NotEnough;
    float ExtraTime = -1000;  // left over after a run at full speed
    float MoveTime = -1000;
    float DesiredSpeed = 1000;
    float TimeBuffer = 0;
    float ModifiedCharacterSpeed = 0;
    DirectionChange DirectionChageType = DirectionChange::None;

    /// The motion that was tried for it. It has a copy of this point, not the point itself.
    std::shared_ptr<const ::AnimatedMotion> AnimatedMotion;

    // For a ball that will be missed.
    bool CanPlayDisapointmentWithMotion = false;
    AdjustmentDisapointmentTypes DisapointmentType = AdjustmentDisapointmentTypes::None;
    LobResponceDisapointmentTypes LobDisapointmentType = LobResponceDisapointmentTypes::None;
    bool IsFailsaveShotPoint = false;  // a smash or an overhead into the air

    /// Whether the character can return the ball here, if need be with a difficult swing.
    bool IsReachable() const { return TimeSpanType != AdjustmentTimeSpanTypes::NotEnough && IsPlayable(); }

    /// Whether the character can return the ball here with a normal swing.
    bool IsComfortablyReachable() const { return IsReachableByDistance && IsPlayable(); }

    bool IsReachableInTimeSpan(AdjustmentTimeSpanTypes span) const { return TimeSpanType == span && IsPlayable(); }
    bool IsSmashAndReachable() const { return IsSmashPoint && IsReachableByDistance && IsReachableByHeight; }

    /// Whether the ball can be struck here by somebody who is there in time.
    bool IsPlayable() const { return IsReachableByBounce && IsReachableByHeight; }

    /// The length of the run, on the ground.
    float Distance() const;
    float ShotDuration() const;
    bool IsNaNOrInfinity() const;
    bool IsHaveExtraTimeForLob() const;

    void SetFailsaveShotState(glm::vec3 characterPos, LobResponceDisapointmentTypes type);

    std::string ToString() const;
};

}  // namespace AutoAdjustment
