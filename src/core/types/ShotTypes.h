#pragma once

#include "engine/base/Enum.h"

// The kinds of strikes. Recordings and the agents' knowledge store these numbers.

enum class ShotTypes {
    None,
    TopSpin,
    Slice,
    Serve,
    Lob,
    Drop,
    Smash,
    Volley,
    Difficult,
    Undefined,
    QuickVolley,
    DifficultStretchVolley
};
ENUM_NAMES(ShotTypes, None, TopSpin, Slice, Serve, Lob, Drop, Smash, Volley, Difficult, Undefined, QuickVolley,
           DifficultStretchVolley)

enum class ShotHandTypes { None, Forehand, Backhand };
ENUM_NAMES(ShotHandTypes, None, Forehand, Backhand)

/// How well a swipe was timed; None for a tap.
enum class TimingState { None, Early, Good, Perfect, Late, PerfectServeSwipe };
ENUM_NAMES(TimingState, None, Early, Good, Perfect, Late, PerfectServeSwipe)

constexpr bool IsWellTimed(TimingState timing) {
    return timing == TimingState::Good || timing == TimingState::Perfect;
}

/// Such a stroke is a weak one.
constexpr bool IsMistimed(TimingState timing) {
    return timing == TimingState::Early || timing == TimingState::Late;
}
