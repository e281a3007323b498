#pragma once

#include <functional>

struct MatchInfo;

namespace UI::Match {

/// Asks whether to leave the match: for the match screen and the pause window. The other windows stay open.
void AskToLeaveMatch(const MatchInfo* match, std::function<void()> leave, std::function<void()> stay);

}  // namespace UI::Match
