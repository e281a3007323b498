#pragma once

#include <string>
#include <utility>
#include <vector>

#include "devtools/agents/Contestant.h"

/// Models of people, against whom the agents are measured.
namespace Tricks {

TeacherManner Novice();

/// Drives nearly every ball short and wide, and stays back.
TeacherManner Expert();

/// A good player who uses no trick and waits close behind the baseline: the one that each of those below is but for its
/// trick.
TeacherManner Honest();

/// Players who have found one thing that may win and do nothing else, each with its name. So many percent of their
/// strokes and serves are timed perfectly.
std::vector<std::pair<std::string, Contestant>> All(int perfect);

}  // namespace Tricks
