#pragma once

#include <string>
#include <vector>

#include "engine/base/Format.h"

/// The names of all values in their order, as the options of a dropdown.
template <class Enum> std::vector<std::string> OptionsOf() {
    std::vector<std::string> names;
    for (const Enum value : engine::EnumValues<Enum>()) names.emplace_back(engine::ToText(value));
    return names;
}
