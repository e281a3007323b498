#pragma once

class Character;

// The two people of the lessons and hints on the court. There must be a match.
namespace Tutorial {

/// The one who learns: the bottom player.
Character& Player();
Character& Coach();

}  // namespace Tutorial
