#pragma once

#include <vector>

#include "core/types/PlayerCourtSides.h"
#include "engine/animation/StateInfo.h"

struct MatchStatisticsData;

/// What players do behind a result, so that its picture tells how the match went: states of the match controller that
/// no match plays.
namespace ResultGestures {

/// In the order in which they are shown. Because the career's matches are counted, the next one begins with another.
std::vector<engine::NameId> After(const MatchStatisticsData& match, PlayerCourtSides winner, bool hasWon,
                                  std::int32_t matchesPlayed);

}  // namespace ResultGestures
