#include "engine/ui/graphics/Text.h"

#include <array>
#include <cmath>

#include "engine/base/Utf8.h"
#include "engine/ui/draw/Painter.h"
#include "engine/ui/files/StyleSheet.h"

namespace engine {
namespace {

/// Few steps, so that shrunk labels share their glyphs. Those below the usual ones are for a word that is too long.
constexpr std::array ShrinkSteps{1.0f, 0.95f, 0.9f, 0.85f, 0.8f, 0.75f, 0.7f};
constexpr float SmallestUsualScale = 0.85f;

constexpr float ItalicSlant = 0.2f;

// Heights above the base line, as parts of the font's size.
constexpr float GradientBottom = -0.05f, GradientTop = 0.72f;
constexpr float MiddleOfCapitals = 0.35f;
constexpr float StrikeHeight = 0.28f, StrikeThickness = 0.07f;

/// A last line that is shorter than this share of the longest line looks like a leftover.
constexpr float ShortestLastLine = 0.35f;

/// Breaks the text into the same number of lines, but with lengths that are as equal as possible.
std::vector<ShapedText::Line> Balanced(const ShapedText& text, std::vector<ShapedText::Line> lines) {
    float tooNarrow = 0, wide = std::ranges::max(lines, {}, &ShapedText::Line::Width).Width;
    for (int step = 0; step < 6; ++step) {
        const float width = (tooNarrow + wide) / 2;
        auto narrower = text.Break(width);
        if (narrower.size() > lines.size() || std::ranges::any_of(narrower, &ShapedText::Line::BreaksWord)) {
            tooNarrow = width;
        } else {
            lines = std::move(narrower);
            wide = width;
        }
    }
    return lines;
}

FormattedText UpperCased(const FormattedText& text) {
    FormattedText upper;
    for (std::size_t i = 0; i < text.Characters.size(); ++i) {
        const std::string character = Utf8::Encode(text.Characters.substr(i, 1));
        upper.Append(Utf8::Decode(Utf8::ToUpper(character)), text.Formats[text.FormatOf[i]]);
    }
    return upper;
}

}  // namespace

bool ReadValue(std::string_view text, TextFormat& value) {
    const std::optional<TextFormat> format = StyleSheet::Current().WithStyle(text, {});
    value = format.value_or(value);
    return format.has_value();
}

bool Text::HasAllCharacters(std::string_view text) {
    return StyleSheet::Current().Fonts().HasAllCharacters(text);
}

const ShapedText& Text::Shaped() const {
    if (!_shaped) {
        const StyleSheet& sheet = StyleSheet::Current();
        FormattedText text = _readsMarkup ? ReadMarkup(_text, _format, sheet) : ReadLiterally(_text, _format);
        _shaped.emplace(_isUpperCase ? UpperCased(text) : std::move(text), _format, sheet.Fonts());
    }
    return *_shaped;
}

float Text::PreferredSize(Axis axis) {
    if (axis == Axis::X) return Shaped().Width();
    const float width = Rectangle().Size().x / (_wraps ? 1 : SmallestUsualScale);
    return Shaped().Break(width).size() * Shaped().LineHeight();
}

Text::Fit Text::Fitted() const {
    const glm::vec2 box = Rectangle().Size();
    const ShapedText& shaped = Shaped();
    const std::size_t unbroken = shaped.Break(Infinity).size();

    Fit fit;
    for (const float scale : ShrinkSteps) {
        constexpr float tolerance = 0.05f;  // of a line
        const int linesThatFit = Max(ToInt(box.y / (shaped.LineHeight() * scale) + tolerance), 1);
        fit = {shaped.Break(box.x / scale, linesThatFit), scale};
        const bool suits = !fit.Lines.back().IsCut && (_wraps || fit.Lines.size() == unbroken);
        if (!suits && scale > SmallestUsualScale) continue;
        if (std::ranges::none_of(fit.Lines, &ShapedText::Line::BreaksWord)) break;
    }
    if (IsToBalance(fit.Lines)) fit.Lines = Balanced(shaped, std::move(fit.Lines));
    return fit;
}

/// Whether the lines should get equal lengths: in centred sentences, and when a short last line would be left. Never in
/// a text that the player is typing.
bool Text::IsToBalance(const std::vector<ShapedText::Line>& lines) const {
    if (!_wraps || !_readsMarkup || lines.size() < 2 || lines.back().IsCut) return false;

    const float longest = std::ranges::max(lines, {}, &ShapedText::Line::Width).Width;
    return _align == TextAlign::Center || lines.back().Width < longest * ShortestLastLine;
}

float Text::FirstBaseline(float boxHeight, const Fit& fit, float scale) const {
    const float height = fit.Lines.size() * Shaped().LineHeight() * scale;
    const float baseline = Shaped().Baseline() * scale;
    switch (_verticalAlign) {
        case TextVerticalAlign::Top: return boxHeight - baseline;
        case TextVerticalAlign::Bottom: return height - baseline;
        case TextVerticalAlign::Baseline: return boxHeight / 2;
        default: return (boxHeight + height) / 2 - baseline;
    }
}

void Text::Paint(Painter& painter) {
    if (_text.empty()) return;

    const Fit fit = Fitted();
    const float scale = fit.Scale * painter.PixelsPerUnit;
    // All outlines first: none may cover the letter before it.
    for (const bool isOutline : {true, false}) {
        if (isOutline && _outline == 0) continue;
        float baseline = FirstBaseline(painter.Area.Height, fit, scale);
        for (const ShapedText::Line& line : fit.Lines) {
            PaintLine(painter, line, std::round(baseline), scale, isOutline);
            baseline -= Shaped().LineHeight() * scale;
        }
    }
}

void Text::PaintLine(Painter& painter, const ShapedText::Line& line, float baseline, float scale,
                     bool isOutline) const {
    const float spare = painter.Area.Width - line.Width * scale;
    const glm::vec2 start(_align == TextAlign::Left ? 0 : _align == TextAlign::Center ? spare / 2 : spare, baseline);
    const float outline = isOutline ? _outline * scale : 0;
    const Gradient& ink = StyleSheet::Colors("ink");

    for (const ShapedText::Glyph& glyph : Shaped().Arrange(line)) {
        const TextFormat& format = Shaped().FormatOf(glyph);
        const UiSprite picture = UiSprite::Named(format.Picture);
        const auto& special = isOutline ? ink : picture.Colors ? picture.Colors : format.Colors;
        const Gradient colors = special ? special->Faded(OwnColor().a) : Colors();
        const glm::vec2 origin = start + glyph.Place * scale;
        const float size = format.Size * scale, advance = glyph.Advance * scale;

        if (picture) {
            painter.Icon(picture, {origin.x, baseline + MiddleOfCapitals * size - advance / 2, advance, advance},
                         colors, outline);
            continue;
        }
        painter.Glyph(glyph, origin, {.Size = size, .Outline = outline, .Slant = format.IsItalic ? ItalicSlant : 0},
                      {colors, baseline + GradientBottom * size, baseline + GradientTop * size});
        if (format.IsStruck && !isOutline) {
            const Rect strike{origin.x, baseline + std::round(StrikeHeight * size), advance,
                              std::ceil(StrikeThickness * size)};
            painter.Mesh.AddQuad(strike, {.Span = strike, .Colors = colors});
        }
    }
}

}  // namespace engine
