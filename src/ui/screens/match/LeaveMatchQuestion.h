#pragma once

#include <functional>

namespace UI::Match {

/// Asks whether to leave the match: for the match screen and the pause window. The other windows stay open.
void AskToLeaveMatch(bool isLeagueMatch, std::function<void()> leave, std::function<void()> stay);

}  // namespace UI::Match
