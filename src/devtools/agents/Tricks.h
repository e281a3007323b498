#pragma once

#include <string>
#include <utility>
#include <vector>

#include "devtools/agents/Contestant.h"

/// Players against whom the agents are measured.
namespace Tricks {

/// A good player without a trick, who waits close behind the baseline. The players below play like this one, apart from
/// their trick.
TeacherManner Honest();

/// Players who know one trick that may win, and use it all the time, each with its name. `perfect` is the percentage of
/// their strokes and serves that are timed perfectly.
std::vector<std::pair<std::string, Contestant>> All(int perfect);

}  // namespace Tricks
