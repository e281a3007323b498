#pragma once

#include <string>
#include <string_view>

/// Changes only the letters A to Z.
inline std::string LowerCased(std::string_view text) {
    std::string lower(text);
    for (char& letter : lower) {
        if (letter >= 'A' && letter <= 'Z') letter += 'a' - 'A';
    }
    return lower;
}
