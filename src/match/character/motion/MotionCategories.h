#pragma once

#include <glm/glm.hpp>
#include <memory>

#include "core/types/MatchTypes.h"
#include "engine/base/Enum.h"
#include "match/character/motion/DirectionChange.h"
#include "match/character/motion/MovementState.h"
#include "match/referee/strike/GameStates.h"

namespace AutoAdjustment {
struct AdjustmentParametrs;
}

enum class MovementCategory { Lateral, NotLateral };
ENUM_NAMES(MovementCategory, Lateral, NotLateral)

enum class MovementSubCategory { StraightForward, None };
ENUM_NAMES(MovementSubCategory, StraightForward, None)

enum class DirectionCategory { Forwards, Backwards };
ENUM_NAMES(DirectionCategory, Forwards, Backwards)

enum class DistanceCategory { Near, Mid, Far };
ENUM_NAMES(DistanceCategory, Near, Mid, Far)

enum class SpeedCategory { Urgent, Natural, Preparation, Fast };
ENUM_NAMES(SpeedCategory, Urgent, Natural, Preparation, Fast)

/// What kind of move an order is, and what the character was doing when it came. Directions are tennis directions.
struct MotionCategories {
    static constexpr float NEAR_DISTANCE_RADIUS = 1;
    static constexpr float MID_DISTANCE_RADIUS = 2.5f;

    ::MovementCategory MovementCategory{};
    ::MovementSubCategory MovementSubCategory{};
    ::DirectionCategory DirectionCategory{};
    float DistanceToCover = 0;
    ::DistanceCategory DistanceCategory{};
    ::SpeedCategory SpeedCategory{};
    ::DirectionChange DirectionChange{};
    bool CanPlayDisapointmentInMotion = false;
    MovementState PreviousMovementState{};

    /// The planned return that the move leads to, or none.
    std::shared_ptr<AutoAdjustment::AdjustmentParametrs> AdjustmentParametrs;

    float TargetDirection = 0;
    float PreviousDirection = 0;
    float PreviousSpeed = 0;
    bool IsInterruptPreviousMotion = false;
    bool IsDeepLobDisapointment = false;
    GameStates CharacterGamestate{};
    MatchTypes MatchType{};
    bool IsFastMotion = false;
    bool IsContinuesMotion = false;
    bool IsMotionToRight = false;  // as the character sees it
    glm::vec3 StartPos;            // behind the stop, for a run that begins with one
    bool IsResponceStopFromSprintMotion = false;

    /// Works out the five categories from TargetDirection and DistanceToCover.
    void Categorise(float moveTime);

    bool IsUrgent() const { return SpeedCategory == ::SpeedCategory::Urgent || SpeedCategory == ::SpeedCategory::Fast; }
    bool IsNearDistance() const { return DistanceCategory == ::DistanceCategory::Near; }
    bool IsMidDistance() const { return DistanceCategory == ::DistanceCategory::Mid; }
    bool IsFarDistance() const { return DistanceCategory == ::DistanceCategory::Far; }
    bool IsForwards() const { return DirectionCategory == ::DirectionCategory::Forwards; }
    bool IsLateral() const { return MovementCategory == ::MovementCategory::Lateral; }
    bool IsServePeraration() const { return CharacterGamestate == GameStates::ServePreparation; }
    bool IsServeRecivePreparation() const { return CharacterGamestate == GameStates::PrepareReceiveServe; }
    bool IsBeforeServe() const { return IsServePeraration() || IsServeRecivePreparation(); }
    bool IsFreeMatchType() const { return MatchType == MatchTypes::Free; }
    bool IsPreviousStateServe() const;
    float DirectionDifference() const;
};

/// Whether a tennis direction lies in the quarter to the right, or in the one to the left. The diagonals belong to
/// neither.
constexpr bool IsDirectionToRight(float direction) {
    return direction > 0.125f && direction < 0.375f;
}

constexpr bool IsDirectionToLeft(float direction) {
    return direction > 0.625f && direction < 0.875f;
}

/// Whether a tennis direction lies in the quarter that leads backwards. Its two diagonals belong to it.
constexpr bool IsDirectionBackwards(float direction) {
    return direction >= 0.375f && direction <= 0.625f;
}
