#pragma once

#include "engine/base/Enum.h"

/// The bodies that a character can have. Profiles and recordings store these numbers.
enum class BodyTypes {
    Player,
    Coach,
    AfricanAmerican,
    Blond,
    WomenAfro,
    WomenBrunette,
    Asian,
    Coach_Woman,
    WomanAsian
};
ENUM_NAMES(BodyTypes, Player, Coach, AfricanAmerican, Blond, WomenAfro, WomenBrunette, Asian, Coach_Woman, WomanAsian)
