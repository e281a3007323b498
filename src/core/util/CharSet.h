#pragma once

#include <cstddef>
#include <vector>

namespace Utilities {

/// A set of characters, stored as ranges. Both ends belong to a range.
class CharSet {
public:
    /// The characters that are allowed in the name of a player or a club.
    static const CharSet& NameCharacters();

    void AddRange(char16_t first, char16_t last) { _ranges.push_back({first, last}); }
    void AddSymbol(char16_t character) { AddRange(character, character); }

    bool Contains(char32_t character) const;

private:
    struct CharRange {
        char16_t First, Last;
    };

    std::vector<CharRange> _ranges;
};

inline constexpr std::size_t MaxNameLength = 20;

/// Whether this character may be typed into a name at this position.
bool IsAllowedInName(char32_t character, std::size_t position);

}  // namespace Utilities
