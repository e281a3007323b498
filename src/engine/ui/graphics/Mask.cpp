#include "engine/ui/graphics/Mask.h"

#include "engine/ui/Canvases.h"

namespace engine {
namespace {

/// The shape is rasterised in steps of this many pixels, so that a mask that grows does not fill the atlas.
constexpr float ShapeStep = 32;

}  // namespace

UiClip Mask::Narrow(const UiClip& outer, const Rect& area, const Affine& toCanvas) const {
    const Rect own = toCanvas.Around(Rect::FromMinMax(area.Min() - glm::vec2(Margin.Left, Margin.Bottom),
                                                      area.Max() + glm::vec2(Margin.Right, Margin.Top)));
    UiClip clip = outer;
    clip.Area = outer.Area.Intersection(own);

    // Each edge fades as the mask says that it comes from.
    const glm::vec4 fade = glm::vec4(Fade.Left, Fade.Bottom, Fade.Right, Fade.Top) * toCanvas.LargestScale();
    const glm::bvec4 isOwnEdge(glm::greaterThanEqual(own.Min(), outer.Area.Min()),
                               glm::lessThanEqual(own.Max(), outer.Area.Max()));
    clip.Fade = glm::mix(outer.Fade, fade, isOwnEdge);

    if (Shape.Icon) {
        const float size = std::ceil(Max(own.Width, own.Height) / ShapeStep) * ShapeStep;
        const GlyphAtlas::Entry entry = Canvases::Current().Atlas().Icon(*Shape.Icon, {.Size = size});
        const glm::vec2 stretch = own.Size() / size;
        const glm::vec2 corner = own.Min() + glm::vec2(entry.Offset) * stretch;
        clip.ShapeArea = Rect::FromMinMax(corner + stretch / 2.0f, corner + (glm::vec2(entry.Size) - 0.5f) * stretch);
        clip.ShapeUv = Rect::FromMinMax(entry.Corner, entry.Corner + entry.Size).Expanded(-0.5f);
    }
    return clip;
}

}  // namespace engine
