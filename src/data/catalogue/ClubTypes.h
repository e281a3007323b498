#pragma once

#include "engine/base/Enum.h"

/// The places where a club can be. `Empty` is a placeholder that no list offers. Recordings store the numbers, so a new
/// place stands after it.
enum class ClubTypes {
    None = -1,
    England,
    Italy,
    France,
    Canada,
    Australia,
    Miami,
    NewYork,
    Adriatic,
    Japan,
    GatsbyYacht,
    Empty
};
ENUM_NAMES(ClubTypes, None, England, Italy, France, Canada, Australia, Miami, NewYork, Adriatic, Japan, GatsbyYacht,
           Empty)
