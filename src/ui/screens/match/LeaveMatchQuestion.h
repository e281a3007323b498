#pragma once

#include <functional>

namespace UI::Match {

/// The question of the match screen and of the pause window. The other windows stay open.
void AskToLeaveMatch(bool isLeagueMatch, std::function<void()> leave, std::function<void()> stay);

}  // namespace UI::Match
