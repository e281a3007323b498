#pragma once

#include <optional>
#include <string>

#include "data/profile/ShortPlayerData.h"

namespace Data {

/// A match that the player's agent played while the player was away.
struct MatchHighlightInfo {
    ShortPlayerData Opponent;
    std::int32_t AgentScore = 0;
    std::int32_t OpponentScore = 0;
    std::string RecordUrl;
    std::optional<std::int32_t> HighlightRating;
    std::optional<std::int32_t> GameVersion;

    bool IsVictory() const { return OpponentScore < AgentScore; }
    bool IsRecordAvailable() const { return !RecordUrl.empty(); }

    template <class V> static void Fields(V& v) {
        v("Op", &MatchHighlightInfo::Opponent);
        v("S0", &MatchHighlightInfo::AgentScore);
        v("S1", &MatchHighlightInfo::OpponentScore);
        v("UR", &MatchHighlightInfo::RecordUrl);
        v("HR", &MatchHighlightInfo::HighlightRating);
        v("Ver", &MatchHighlightInfo::GameVersion);
    }
};

}  // namespace Data
