#pragma once

#include "core/session/Grid.h"
#include "data/profile/PlayerData.h"
#include "match/referee/Judge.h"
#include "profile/controller/PlayerController.h"

/// The profile of the player who is logged in; none if nobody is, which some panels must expect.
inline PlayerData* DeveloperProfile() {
    return Grid::PLC ? Grid::PLC->PlayerData.get() : nullptr;
}

/// Whether the player can be taken to another place now: not during a match.
inline bool CanTravel() {
    return DeveloperProfile() && !Grid::JDG->IsMatchPlaying();
}
