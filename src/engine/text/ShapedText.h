#pragma once

#include <vector>

#include "engine/text/FontChain.h"
#include "engine/text/TextFormat.h"

namespace engine {

/// A text turned into glyphs, once, and ready to be broken into lines of any width. Lengths are canvas units.
class ShapedText {
public:
    struct Glyph {
        FontChain::Face Face;  // without a font: the picture of its format
        std::uint32_t Index = 0;
        int Format = 0;
        int Character = 0;
        int Level = 0;  // of direction: odd is right to left
        float Advance = 0;
        glm::vec2 Place;  // from the left end of the line's base line
    };

    struct Line {
        int First = 0, End = 0;  // characters, without the blanks or the line feed at which it was broken
        float Width = 0;
        bool IsCut = false;       // it ends with "…"
        bool BreaksWord = false;  // the next line begins where none should, because a word is too long
    };

    ShapedText() = default;
    /// `base` sets the lines of an empty text and the "…". The fonts must outlive this.
    ShapedText(FormattedText text, const TextFormat& base, const FontChain& fonts);

    const TextFormat& FormatOf(const Glyph& glyph) const { return _text.Formats[glyph.Format]; }
    int Length() const { return static_cast<int>(_text.Characters.size()); }
    float LineHeight() const { return _lineHeight; }
    /// The height from the top of a line to its base line.
    float Baseline() const { return _baseline; }
    /// The width of the longest line when only line feeds break the text.
    float Width() const { return _width; }

    /// At least one line. What does not fit into `maxLines` is cut off.
    std::vector<Line> Break(float width, int maxLines = Unlimited) const;

    /// The line's glyphs from left to right.
    std::vector<Glyph> Arrange(const Line& line) const;

    /// Where the caret stands before this character when the whole text is one line.
    float CaretAt(int character) const { return CaretAt(character, {0, Length()}); }
    /// Where the caret stands before this character, from the left end of the line.
    float CaretAt(int character, const Line& line) const;

    static constexpr int Unlimited = 1 << 20;

private:
    void ShapeParagraph(int first, int end, const FontChain& fonts);
    void ShapeRun(int first, int end, int level, FontChain::Face face);
    FontChain::Face FaceOf(int character, const FontChain& fonts) const;
    float WidthOf(int first, int end) const { return _widthBefore[end] - _widthBefore[first]; }
    bool MayBreakBefore(int character) const;
    int EndOfLine(int first, float width) const;
    Line CutOff(int first, float width) const;

    FormattedText _text;
    std::vector<Glyph> _glyphs;  // in the order of the characters
    std::vector<float> _widthBefore{0};
    std::vector<bool> _isInRightToLeftParagraph;
    Glyph _ellipsis;
    float _lineHeight = 0, _baseline = 0, _width = 0;
};

/// A picture in a text is this much larger than the letters' size.
constexpr float InlinePictureScale = 1.25f;

}  // namespace engine
