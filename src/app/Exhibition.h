#pragma once

#include <cstdint>
#include <memory>

#include "match/input/CommanderTypes.h"

struct MatchInfo;

/// Two computer players of equal skill on the clay court. The window, the headless runs and the tests all begin their
/// matches here, so that a seed is the same match in each of them.
namespace Exhibition {

/// Once in a running engine: the game's controllers, the court without its scenery, and the two characters.
void Prepare();

/// A tiebreak between the two built-in players.
std::shared_ptr<MatchInfo> Describe(std::int32_t seed);

/// Between steps, and while no match is playing. On return the first serve has begun.
void Start(std::shared_ptr<MatchInfo> match, CommanderTypes bottomCommander = CommanderTypes::WallAI);

}  // namespace Exhibition
