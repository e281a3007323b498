#pragma once

#include <string_view>

struct GoalEventArgs;

namespace UI::Match {

/// What the coach calls over the net after a point of the match that ends his lessons. The key of the text, or empty
/// where he says nothing: after a fault or the last point, when no swing came, and in every other match.
std::string_view CoachsRemark(const GoalEventArgs& goal);

}  // namespace UI::Match
