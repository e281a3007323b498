#pragma once

#include <optional>
#include <string_view>

#include "core/types/PlayerCourtSides.h"

struct MatchEndEventArgs;
struct MatchInfo;
namespace Networking::Messages {
struct SaveMatchResponse;
}

/// The lines that tell the statistics server how the referee's match stands. It reads the tags by name and in this
/// order. Developers' matches and the tutorial's own send none.
namespace MatchTelemetry {

/// The code is "Start" when play begins, and the points at every serve.
void LogMatch(const MatchInfo& match, std::string_view code, std::optional<PlayerCourtSides> winnerSide = {},
              std::string_view animationsStatistics = {},
              const Networking::Messages::SaveMatchResponse* saved = nullptr);

/// "End", or "Quit" for a match that was left. It is for whoever saves the result to send; the server's answer adds the
/// ratings.
void LogMatch(const MatchEndEventArgs& end, const Networking::Messages::SaveMatchResponse* saved = nullptr);

}  // namespace MatchTelemetry
