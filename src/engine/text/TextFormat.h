#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/text/FontChain.h"
#include "engine/text/Gradient.h"

namespace engine {

/// How a stretch of text looks. Lengths are canvas units.
struct TextFormat {
    float Size = 16;
    float LineHeight = 20;
    FontWeight Weight = FontWeight::Text;
    bool IsItalic = false;
    bool IsStruck = false;
    std::optional<Gradient> Colors;  // none: the label's own
    std::string Picture;             // not empty: this icon stands in the character's place

    bool operator==(const TextFormat&) const = default;
};

/// Characters, each with its format: what is left of a text when its markup has been read.
struct FormattedText {
    std::u32string Characters;
    std::vector<TextFormat> Formats;
    std::vector<int> FormatOf;  // for each character, its place in Formats

    void Append(std::u32string_view characters, const TextFormat& format) {
        if (characters.empty()) return;
        if (Formats.empty() || Formats.back() != format) Formats.push_back(format);
        Characters += characters;
        FormatOf.resize(Characters.size(), static_cast<int>(Formats.size()) - 1);
    }
};

}  // namespace engine
