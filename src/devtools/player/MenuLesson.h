#pragma once

#include "devtools/player/PlayerModel.h"

class ScriptedPlayer;

/// Does what the first run shows in the menus: clicks what the hand points at, or presses the key that the words name.
/// False during a match.
bool FollowMenuLesson(ScriptedPlayer& player, PlayerHand hand);
