/*
 * Numbers the swings that a planned return can use and lists their names for ENUM_NAMES. A new
 * swing needs a value, a name in the list and a case in GetShotMovementState, which throws for a
 * value without one.
 */
#pragma once

#include <cstdint>

#include "engine/base/Enum.h"

/// The swing of a planned return. With the hand it names a movement state (AutoAdjustmentUtils::GetShotMovementState).
enum class AdjustmentShotTypes : std::int32_t {
    // The swing of a new AdjustmentPoint until one is chosen.
    None = 0,
    Topspin = 1,
    Slice = 2,
    Flat = 3,
    Volley = 4,
    Smash = 5,
    Lob = 6,
    // Plays the same states as Difficult_NoRootMotion.
    Difficult_No_Swing = 7,
    // Plays the same states as Volley.
    Difficult_Swing = 8,
    Difficult_NoRootMotion = 9,
    Overhead = 10,
    AdjustmentVolley = 11,
    LowTopspin = 12,
    // With AdjustmentOverhead and AdjustmentSmash, one of the swings that IsTwoStateShotType
    // accepts.
    AdjustmentTopspin = 13,
    ReverseForehand = 14,
    BackpedalingAdjustmentForehand = 15,
    TopspinForehandWide = 16,
    QuickVolley = 17,
    LowVolley = 18,
    StretchVolley = 19,
    ForwardVolley = 20,
    DifficultServe = 21,
    DifficultStretch = 22,
    DifficultStretchVolley = 23,
    CloseVolley = 24,
    HalfVolley = 25,
    HalfVolleyForwards = 26,
    AdjustmentOverhead = 27,
    AdjustmentSmash = 28,
    ShotWithSprint = 29,
};
// The names stand in the order of the values.
ENUM_NAMES(AdjustmentShotTypes, None, Topspin, Slice, Flat, Volley, Smash, Lob, Difficult_No_Swing, Difficult_Swing,
           Difficult_NoRootMotion, Overhead, AdjustmentVolley, LowTopspin, AdjustmentTopspin, ReverseForehand,
           BackpedalingAdjustmentForehand, TopspinForehandWide, QuickVolley, LowVolley, StretchVolley, ForwardVolley,
           DifficultServe, DifficultStretch, DifficultStretchVolley, CloseVolley, HalfVolley, HalfVolleyForwards,
           AdjustmentOverhead, AdjustmentSmash, ShotWithSprint)
