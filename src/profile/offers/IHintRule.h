#pragma once

#include <cstdint>

struct MatchEndEventArgs;
struct PlayerData;

namespace Hints {

/// One kind of prompt: a hint that leads the player to a feature, or an offer. HintDriver lets the rules take turns.
class IHintRule {
public:
    virtual ~IHintRule() = default;

    /// The rule's place in the driver's list, stored in the profile. It is -1 if the rule has none yet.
    virtual std::int32_t GetPriority(PlayerData& profile) const = 0;
    virtual void UpdatePriority(PlayerData& profile, std::int32_t priority) = 0;
    /// `match` is the one that has just ended, or none.
    virtual bool Check(PlayerData& profile, const MatchEndEventArgs* match) = 0;
    virtual void Execute(PlayerData& profile) = 0;
    virtual std::int32_t GetTriggerCount(PlayerData& profile) const = 0;
    virtual void DontDisplayAgain() = 0;
};

}  // namespace Hints
