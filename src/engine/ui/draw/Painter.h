#pragma once

#include "engine/text/GlyphAtlas.h"
#include "engine/text/ShapedText.h"
#include "engine/ui/draw/UiMesh.h"
#include "engine/ui/draw/UiSprite.h"

namespace engine {

/// What a graphic paints its mesh with. All lengths are pixels from the graphic's lower left corner.
class Painter {
public:
    Painter(UiMesh& mesh, GlyphAtlas& atlas, glm::vec2 size, float pixelsPerUnit)
        : Mesh(mesh), Area{0, 0, size.x, size.y}, PixelsPerUnit(pixelsPerUnit), _atlas(atlas) {}

    UiMesh& Mesh;
    const Rect Area;  // the graphic's own rectangle
    const float PixelsPerUnit;

    /// A gradient that runs between two heights, whatever is drawn with it.
    struct Paint {
        Gradient Colors;
        float Bottom = 0, Top = 1;
    };

    /// The icon in the largest square that `box` holds. With an outline, the icon grown by that much.
    void Icon(const UiSprite& sprite, const Rect& box, const Gradient& colors, float outline = 0);

    /// A glyph whose base line starts at `origin`.
    void Glyph(const ShapedText::Glyph& glyph, glm::vec2 origin, Contours::Pen pen, const Paint& paint);

    /// A sprite with a texture, stretched over `box` and cut off by `shape`'s corners.
    void Picture(const UiSprite& sprite, const Rect& box, UiBrush shape);

private:
    void FromAtlas(const GlyphAtlas::Entry& entry, glm::vec2 origin, const Paint& paint);
    void Caption(const std::string& caption, const Rect& icon, const Paint& paint);

    GlyphAtlas& _atlas;
};

}  // namespace engine
