#pragma once

#include "match/input/CommanderTypes.h"

/// The switches of a character that outlast it when the club is changed.
struct CharacterSettings {
    CommanderTypes CommanderType;
    bool UseShotCircle;
};
