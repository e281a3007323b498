#pragma once

#include "devtools/player/PlayerModel.h"

class ScriptedPlayer;
class TutorialBasicStep;

/// The step of the tutorial that the player is shown now; none between two.
const TutorialBasicStep* OpenTutorialStep();

/// Does as the coach says in a match of the tutorial, and nothing else: reads his talks, and answers the hand on the
/// court with the gesture that it shows. False outside such a match.
bool FollowCourtLesson(ScriptedPlayer& player, PlayerHand hand);
