#pragma once

#include <optional>

#include "agent/Action.h"
#include "agent/Situation.h"

namespace ACAgent {

/// One decision that the agent was shown: what the situation was, and what was done in it.
struct Case {
    static constexpr int MaxWeight = 8;

    /// The lesson of a case that the agent was born with.
    static constexpr std::uint16_t Inherited = 0;

    ACAgent::Situation Situation;

    /// Centimetres.
    std::int16_t TargetX = 0, TargetZ = 0;
    ShotType Shot = ShotType::None;
    ACAgent::Timing Timing = Timing::None;
    bool IsFast = false, IsPowered = false;

    /// The player did not recover at all.
    bool Stays = false;

    /// A serve's precision in percent, or a recovery's delay in steps.
    std::uint8_t Amount = 0;

    /// Where the server stood, in the unit of the features.
    std::int8_t ServerX = 0;

    /// Points won less points lost with this case.
    std::int8_t Weight = 0;
    std::uint16_t Lesson = Inherited;

    /// Brings all values into their ranges. Gives none for an action that is no answer to this kind of situation.
    static std::optional<Case> From(const ACAgent::Situation& situation, const Action& action, std::uint16_t lesson);

    /// Does the same again, for a player who stands at `own`.
    Action Repeat(Point own, bool isMirrored) const;

    /// Every value is one that From can give.
    bool IsInRange() const;
    bool IsOwn() const { return Lesson != Inherited; }
};

}  // namespace ACAgent
