#pragma once

#include "engine/base/Enum.h"

/// The bodies that a character can have. The number is the id of its skin in profiles and recordings.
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
