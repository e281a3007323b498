#include "engine/ui/draw/Painter.h"

#include <array>
#include <cmath>

#include "engine/render/Texture.h"
#include "engine/ui/files/StyleSheet.h"

namespace engine {
namespace {

/// A glyph is rasterised for this many places between two pixels, so that letters keep their distances.
constexpr float PlacesPerPixel = 4;

/// The ends of the three stretches of a nine-patch along one axis.
std::array<float, 4> Stretches(float start, float length, float border) {
    border = Min(border, length / 2);
    return {start, start + border, start + length - border, start + length};
}

}  // namespace

void Painter::FromAtlas(const GlyphAtlas::Entry& entry, glm::vec2 origin, const Paint& paint) {
    const glm::vec2 corner = origin + glm::vec2(entry.Offset), size(entry.Size), inAtlas(entry.Corner);
    const auto colorAt = [&paint](float y) {
        return Lerp(paint.Colors.Bottom, paint.Colors.Top, InverseLerp(paint.Bottom, paint.Top, y));
    };
    const Rect area = Rect::FromMinMax(corner, corner + size);
    Mesh.AddQuad(area, {.Span = area,
                        .Colors = {colorAt(area.Max().y), colorAt(area.Y)},
                        .Source = UiSource::Atlas,
                        .Uv = Rect::FromMinMax(inAtlas, inAtlas + size)});
}

void Painter::Icon(const UiSprite& sprite, const Rect& box, const Gradient& colors, float outline) {
    const float size = std::round(Min(box.Width, box.Height));
    const glm::vec2 corner = glm::round(box.Center() - size / 2);
    const Paint paint{colors, corner.y, corner.y + size};
    FromAtlas(_atlas.Icon(*sprite.Icon, {.Size = size, .Outline = outline}), corner, paint);
    if (!sprite.Caption.empty() && outline == 0) Caption(sprite.Caption, {corner.x, corner.y, size, size}, paint);
}

void Painter::Caption(const std::string& caption, const Rect& icon, const Paint& paint) {
    // Of the icon's size: the largest letter, the room for a word, and where the middle of a capital lies.
    constexpr float letterSize = 0.52f, room = 0.56f, middle = 0.54f;
    constexpr float capitalHeight = 0.69f;

    const TextFormat format{.Size = 1, .Weight = FontWeight::Strong};
    const ShapedText word(ReadLiterally(caption, format), format, StyleSheet::Current().Fonts());
    const float size = icon.Width * Min(letterSize, room / word.Width());
    const glm::vec2 origin(icon.Center().x - word.Width() * size / 2,
                           icon.Y + icon.Height * middle - capitalHeight * size / 2);
    for (const auto& glyph : word.Arrange({0, word.Length()}))
        Glyph(glyph, origin + glyph.Place * size, {.Size = size}, paint);
}

void Painter::Glyph(const ShapedText::Glyph& glyph, glm::vec2 origin, Contours::Pen pen, const Paint& paint) {
    const float x = std::round(origin.x * PlacesPerPixel) / PlacesPerPixel;
    pen.ShiftX = x - std::floor(x);
    FromAtlas(_atlas.Glyph(glyph.Face, glyph.Index, pen), {std::floor(x), std::round(origin.y)}, paint);
}

void Painter::Picture(const UiSprite& sprite, const Rect& box, UiBrush shape) {
    const glm::vec2 textureSize = glm::max(sprite.Texture->Size(), 1);
    const Rect pixels = sprite.Pixels.value_or(Rect::FromMinMax({0, 0}, textureSize));
    // Only a render target has no bytes, and what was drawn into it is premultiplied.
    shape.Source = sprite.Texture->Pixels().Bytes.empty() ? UiSource::PremultipliedPicture : UiSource::Picture;

    const float border = sprite.Border / sprite.PixelsPerUnit * PixelsPerUnit;
    const auto xs = Stretches(box.X, box.Width, border), ys = Stretches(box.Y, box.Height, border);
    const auto us = Stretches(pixels.X, pixels.Width, sprite.Border),
               vs = Stretches(pixels.Y, pixels.Height, sprite.Border);
    for (int row = 0; row < 3; ++row) {
        for (int column = 0; column < 3; ++column) {
            const Rect patch = Rect::FromMinMax({xs[column], ys[row]}, {xs[column + 1], ys[row + 1]});
            if (patch.IsEmpty()) continue;
            const glm::vec2 uv = glm::vec2(us[column], vs[row]) / textureSize;
            const glm::vec2 uvPerPixel = (glm::vec2(us[column + 1], vs[row + 1]) / textureSize - uv) / patch.Size();
            shape.Uv = Rect::FromMinMax(uv + (shape.Span.Min() - patch.Min()) * uvPerPixel,
                                        uv + (shape.Span.Max() - patch.Min()) * uvPerPixel);
            Mesh.AddQuad(patch, shape);
        }
    }
}

}  // namespace engine
