#pragma once

#include <optional>

#include "agent/Action.h"
#include "agent/Situation.h"

namespace ACAgent {

/// One decision that the agent was shown: the situation, and what was done in it.
struct Case {
    static constexpr int MaxWeight = 8;

    /// The lesson number of a case that the agent did not learn itself, but was created with.
    static constexpr std::uint16_t Inherited = 0;

    ACAgent::Situation Situation;

    /// In centimetres.
    std::int16_t TargetX = 0, TargetZ = 0;
    ShotType Shot = ShotType::None;
    ACAgent::Timing Timing = Timing::None;
    bool IsFast = false, IsPowered = false;

    /// The player did not recover at all.
    bool Stays = false;

    /// A serve's precision in percent, or a recovery's delay in steps.
    std::uint8_t Amount = 0;

    /// Where the server stood, in the same unit as the features.
    std::int8_t ServerX = 0;

    /// Points won minus points lost with this case.
    std::int8_t Weight = 0;
    std::uint16_t Lesson = Inherited;

    /// Makes a case, with all values limited to their ranges. Returns none if the action is no answer to this kind of
    /// situation.
    static std::optional<Case> From(const ACAgent::Situation& situation, const Action& action, std::uint16_t lesson);

    /// The same action again, for a player who stands at `own`.
    Action Repeat(Point own, bool isMirrored) const;

    /// Whether every value is one that From can produce.
    bool IsInRange() const;
    bool IsOwn() const { return Lesson != Inherited; }
};

}  // namespace ACAgent
