#pragma once

#include <cstdint>
#include <functional>
#include <memory>

#include "match/input/CommanderTypes.h"

class Character;
struct MatchInfo;

/// A match between two computer players of equal skill on the clay court. The window, the runs without a window and the
/// tests all begin their matches here, so that a seed gives the same match in each of them.
namespace Exhibition {

/// Creates the game's controllers, the court without its scenery, and the two characters. To be called once in a
/// running engine.
void Prepare();

/// The description of a tiebreak between the two built-in players.
std::shared_ptr<MatchInfo> Describe(std::int32_t seed);

/// Gives the command of a character to somebody, when the character has been dressed for the match.
using Briefing = std::function<void(Character&, const MatchInfo&)>;

void Walls(Character& character, const MatchInfo& match);

/// Gives both characters to good agents, whose styles are chosen by the match's seed.
void Agents(Character& character, const MatchInfo& match);

/// Starts a match; when this returns, the first serve has begun. To be called between steps, while no match is played.
void Start(std::shared_ptr<MatchInfo> match, const Briefing& briefing);

/// Starts a match against WallAI.
void Start(std::shared_ptr<MatchInfo> match, CommanderTypes bottomCommander = CommanderTypes::WallAI);

}  // namespace Exhibition
