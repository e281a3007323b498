#pragma once

#include <array>

#include "core/session/Grid.h"
#include "match/referee/CharactersManager.h"

/// The bottom and the top player; none before they are created.
inline std::array<Character*, 2> BothCharacters() {
    return {Grid::CHM->PlayerCharacter(), Grid::CHM->OpponentCharacter()};
}
