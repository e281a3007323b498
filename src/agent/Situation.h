#pragma once

#include <array>
#include <optional>

#include "agent/Bytes.h"
#include "agent/Tennis.h"

namespace ACAgent {

/// What is to be decided. A stroke is decided twice: when the opponent has struck, and again when the ball is half-way.
enum class Kind : std::uint8_t { Serve, Receive, Recovery, EarlyStroke, LateStroke };

constexpr std::array<Kind, 5> AllKinds{Kind::Serve, Kind::Receive, Kind::Recovery, Kind::EarlyStroke, Kind::LateStroke};

constexpr bool IsMove(Kind kind) {
    return kind == Kind::Receive || kind == Kind::Recovery;
}

constexpr bool IsStroke(Kind kind) {
    return kind == Kind::EarlyStroke || kind == Kind::LateStroke;
}

constexpr bool IsBeforeRally(Kind kind) {
    return kind == Kind::Serve || kind == Kind::Receive;
}

/// What an agent knows of one moment of the match.
struct Situation {
    /// "Ball" is where the ball in the air will land, "Goal" where the opponent is running to.
    enum Feature { OwnX, OwnZ, OpponentX, OpponentZ, BallX, BallZ, GoalX, GoalZ, FeatureCount };
    static constexpr float FeaturesPerMetre = 8;

    ACAgent::Kind Kind = Kind::Serve;
    std::array<std::int8_t, FeatureCount> Features{};

    /// For a serve or its return: this is the second serve. For a rally: the ball in the air is a serve.
    bool IsOpening = false;

    /// Whether the power shot can be played. It counts only for strokes.
    bool IsReady = false;

    bool IsOnTheLeft() const { return Features[OwnX] < 0; }
};

/// A frame of the game, as the agent of one side sees it.
struct Observation {
    ACAgent::Situation Situation;
    Point Own, Opponent;

    /// Returns none for a frame that is too short, has a number that is not finite, or needs no decision.
    static std::optional<Observation> Read(ByteView frame, Side side);
};

}  // namespace ACAgent
