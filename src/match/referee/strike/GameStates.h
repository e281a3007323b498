#pragma once

#include "engine/base/Enum.h"

/// Where one character is in a point.
enum class GameStates {
    NotInGame,            // between points and after the match
    ServePreparation,     // it serves, and has not committed its serve
    Serve,                // toss, swing and strike follow
    RecoveryMovement,     // it has struck, and the other side plays
    PrepareReturnShot,    // the other side has struck
    Shot,                 // its return is being played
    PrepareReceiveServe,  // the other side serves and has not struck yet
    PrepareReturnServe    // the serve is in the air
};
ENUM_NAMES(GameStates, NotInGame, ServePreparation, Serve, RecoveryMovement, PrepareReturnShot, Shot,
           PrepareReceiveServe, PrepareReturnServe)
