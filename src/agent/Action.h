#pragma once

#include <array>
#include <optional>

#include "agent/ACAgent.h"
#include "agent/Bytes.h"
#include "agent/Tennis.h"

namespace ACAgent {

/// A decision in the form in which game and agent exchange it. Its places are as the agent sees them.
struct Action {
    using Record = std::array<std::uint8_t, ActionSize>;

    ActionType Type = ActionType::ActionNotFound;
    Point Target;

    ShotType Shot = ShotType::None;
    ACAgent::Timing Timing = Timing::None;
    bool IsPowered = false;
    bool KeepsShotCircle = false;

    float ServePower = 0, ServePrecision = 0;
    Point ServePosition;

    bool IsFast = false;
    float RecoveryDistance = 0, RecoveryDelay = 0;

    /// Returns none for a record that is too short or has a number that is not finite.
    static std::optional<Action> Read(ByteView record, Side side);
    Record Write(Side side, std::int32_t frameIndex) const;
};

}  // namespace ACAgent
