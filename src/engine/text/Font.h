#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/text/Contours.h"

namespace engine {

/// One font file. Its lengths are fractions of the font's size, so a text has the same width on every screen.
class Font {
public:
    struct Glyph {
        std::uint32_t Index = 0;
        int Character = 0;  // the first of the characters that it stands for
        float Advance = 0;
        glm::vec2 Offset;
    };

    /// The installed font with this file name, opened once for the process; none if it is not installed.
    static const Font* Installed(const std::string& fileName);

    ~Font();

    bool Has(char32_t character) const;
    float Ascent() const;
    float Descent() const;

    /// The glyphs of text[first, end), in the order of the characters. The rest of the text tells how they join.
    std::vector<Glyph> Shape(std::u32string_view text, int first, int end, bool isRightToLeft) const;

    Contours ContoursOf(std::uint32_t glyph) const;

private:
    struct Handles;

    explicit Font(std::unique_ptr<Handles> handles);

    std::unique_ptr<Handles> _handles;
};

}  // namespace engine
