#pragma once

#include "devtools/player/PlayerModel.h"

class ModelPlay;
class ScriptedPlayer;
class TutorialBasicStep;

/// The tutorial's step that is open now, or none.
const TutorialBasicStep* OpenTutorialStep();

/// Does what the coach asks for in a match of the tutorial, and nothing else: clicks his talks away, and repeats the
/// gesture that the hand shows on the court. Returns false outside such a match.
bool FollowCourtLesson(ScriptedPlayer& player, PlayerHand hand, ModelPlay& play);
