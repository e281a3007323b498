#pragma once

#include <string_view>

#include "engine/base/Enum.h"

/// The device with which a model plays, and for the mouse the gesture. Keys and Pad play timed shots.
enum class PlayerHand { Swipe, Click, Keys, Pad };
ENUM_NAMES(PlayerHand, Swipe, Click, Keys, Pad)

/// How well a kind of person plays. Times are seconds. A scatter is the standard deviation of a normal distribution.
struct PlayerModel {
    static const PlayerModel Beginner, Average, Expert;

    /// Takes "beginner", "average" or "expert"; anything else throws a ScriptFailure.
    static const PlayerModel& Named(std::string_view name);

    float Reaction;
    float ClickScatter;  // pixels
    float SwipeScatter;  // degrees
    float SwipeSeconds;

    /// How many seconds before the planned hit a timed shot is pressed.
    float Lead, LeadScatter;
    float ServeScatter;

    /// The share of shots that are aimed away from the opponent on purpose.
    float AimsAway;
    /// How far from the middle it aims, in metres: where swipes cross the far baseline, and where clicks go.
    float Wide;
    float ClickAside, ClickDepth;

    /// The share of shots after which it stays where it is.
    float ForgetsToRunBack;
    float RunBackDelay;  // in multiples of the reaction time

    /// The share of full power shots that it uses.
    float UsesPowerShot;

    /// How long the cursor takes to a target: these seconds for each doubling of distance over size.
    float Reaching;
};
