#pragma once

#include <vector>

#include "data/competition/MatchHighlightInfo.h"
#include "data/items/RewardData.h"

namespace Data {

/// What the player's agent did while the player was away.
struct AgentResult {
    std::vector<MatchHighlightInfo> Replays;
    RewardData Reward;
    std::int32_t Wins = 0;  // counted by the client

    template <class V> static void Fields(V& v) {
        v("Replays", &AgentResult::Replays);
        v("Reward", &AgentResult::Reward);
    }
};

}  // namespace Data
