#pragma once

#include <string_view>

#include "engine/base/Enum.h"

/// With what a model plays. Keys and Pad play timed shots.
enum class PlayerHand { Swipe, Click, Keys, Pad };
ENUM_NAMES(PlayerHand, Swipe, Click, Keys, Pad)

/// How well a kind of person plays. Times are seconds; a scatter is the deviation of a normal distribution.
struct PlayerModel {
    static const PlayerModel Beginner, Average, Expert;

    /// "beginner", "average" or "expert"; anything else is a ScriptFailure.
    static const PlayerModel& Named(std::string_view name);

    float Reaction;
    float ClickScatter;  // pixels
    float SwipeScatter;  // degrees
    float SwipeSeconds;

    /// How long before the planned hit a timed shot is pressed.
    float Lead, LeadScatter;
    float ServeScatter;

    /// The share of shots that go away from the opponent on purpose.
    float AimsAway;
    /// Metres from the middle: where swipes meet the far baseline, and where clicks go.
    float Wide;
    float ClickAside, ClickDepth;

    /// The share of shots after which it stays where it is.
    float ForgetsToRunBack;
    float RunBackDelay;  // in reactions

    /// The seconds of the cursor's way, for each doubling of its difficulty.
    float Reaching;
};
