#pragma once

#include <cstdint>
#include <functional>
#include <memory>

#include "match/input/CommanderTypes.h"

class Character;
struct MatchInfo;

/// Two computer players of equal skill on the clay court. The window, the headless runs and the tests all begin their
/// matches here, so that a seed is the same match in each of them.
namespace Exhibition {

/// Once in a running engine: the game's controllers, the court without its scenery, and the two characters.
void Prepare();

/// A tiebreak between the two built-in players.
std::shared_ptr<MatchInfo> Describe(std::int32_t seed);

/// Puts a commander in charge of a character that has been dressed for the match.
using Briefing = std::function<void(Character&, const MatchInfo&)>;

void Walls(Character& character, const MatchInfo& match);

/// Good players, whose styles the match's seed chooses.
void Agents(Character& character, const MatchInfo& match);

/// Between steps, and while no match is playing. On return the first serve has begun.
void Start(std::shared_ptr<MatchInfo> match, const Briefing& briefing);

/// Against the wall.
void Start(std::shared_ptr<MatchInfo> match, CommanderTypes bottomCommander = CommanderTypes::WallAI);

}  // namespace Exhibition
