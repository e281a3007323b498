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

/// A good player who uses no trick: the one that each of those below is but for its trick.
TeacherManner Honest();

/// Players who have found one stroke that wins, and play nothing else; each with its name.
std::vector<std::pair<std::string, Contestant>> All();

}  // namespace Tricks
