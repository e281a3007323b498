#pragma once

#include <cstddef>
#include <vector>

namespace Utilities {

/// Characters, as ranges that include both their ends.
class CharSet {
public:
    /// What a player's or a club's name may be made of.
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

/// Whether a name field takes this typed character at this position.
bool IsAllowedInName(char32_t character, std::size_t position);

}  // namespace Utilities
