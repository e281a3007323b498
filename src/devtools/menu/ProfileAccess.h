#pragma once

#include "core/session/Grid.h"
#include "data/profile/PlayerData.h"
#include "match/referee/Judge.h"
#include "profile/controller/PlayerController.h"

/// The profile of the player who is logged in, for panels that may be open without one; else none.
inline PlayerData* DeveloperProfile() {
    return Grid::PLC ? Grid::PLC->PlayerData.get() : nullptr;
}

/// What leads to another place waits until the match is over.
inline bool CanTravel() {
    return DeveloperProfile() && !Grid::JDG->IsMatchPlaying();
}
