#pragma once

#include "devtools/player/PlayerModel.h"

class ScriptedPlayer;

/// Does what the first run asks for in the menus: clicks what the hand points at, or presses the key that the text
/// names. Returns false during a match.
bool FollowMenuLesson(ScriptedPlayer& player, PlayerHand hand);
