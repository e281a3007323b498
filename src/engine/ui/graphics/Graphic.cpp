#include "engine/ui/graphics/Graphic.h"

#include <algorithm>

#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasContent.h"
#include "engine/ui/draw/Painter.h"

namespace engine {
namespace {

/// Halves go up, and so does what misses a half only by rounding: equal edges must land on equal pixels.
glm::vec2 NearestPixel(glm::vec2 point) {
    return glm::floor(point + 0.501f);
}

template <class Modifier, class Visit> void ForEachEnabled(const SceneObject& object, Visit visit) {
    for (Component& component : object.Components()) {
        auto* modifier = dynamic_cast<Modifier*>(&component);
        if (modifier && component.IsEnabled()) visit(*modifier);
    }
}

}  // namespace

void Graphic::CrossFade(Color tint, float seconds) {
    _fade.Play(*this, seconds, Ease::Linear, [this, from = _tint, tint](float t) { _tint = Lerp(from, tint, t); });
}

int Graphic::Depth() const {
    const Canvas* root = Rectangle().RootCanvas();
    if (!root || !IsActiveAndEnabled()) return -1;

    CanvasContent content;
    const auto graphics = content.Collect(*root, CanvasContent::Purpose::Hitting);
    const auto found = std::ranges::find(graphics, this, &PlacedGraphic::Graphic);
    return found == graphics.end() ? -1 : static_cast<int>(found - graphics.begin());
}

/// While the scale moves the old mesh is stretched; when it stands, letters are rasterised for it.
float Graphic::RasterScale(float scale, float canvasScale) {
    const bool stands = std::exchange(_lastScale, scale) == scale;
    if (stands || scale == canvasScale) return scale;
    if (_raster.PixelsPerUnit > 0) return _raster.PixelsPerUnit;

    // First seen at nearly the canvas's scale, it is most likely in a window that is opening.
    constexpr float nearly = 0.1f;
    return std::abs(scale / canvasScale - 1) < nearly ? canvasScale : scale;
}

void Graphic::Draw(const PlacedGraphic& placed, const UiClip& clip, float canvasScale, GlyphAtlas& atlas,
                   DrawList& list) {
    const float scale = placed.ToCanvas.LargestScale();
    if (!(scale > 0)) return;

    const float pixelsPerUnit = RasterScale(scale, canvasScale);
    Raster raster{placed.Area.Size() * pixelsPerUnit, placed.Area.Size(), pixelsPerUnit, atlas.Generation()};
    Affine toCanvas = placed.ToCanvas * Affine{glm::mat2(1 / pixelsPerUnit), placed.Area.Min()};
    if (pixelsPerUnit == scale && placed.ToCanvas.IsUniform()) {
        const glm::vec2 corner = NearestPixel(toCanvas.Offset);
        raster.Pixels = NearestPixel(toCanvas.Offset + raster.Pixels) - corner;
        toCanvas = {glm::mat2(1), corner};
    }

    if (std::exchange(_raster, raster) != raster || _isMeshDirty) Repaint(atlas);
    if (_isMaterialDirty) ChooseMaterial();
    list.Add(_mesh, toCanvas, placed.Tint * _tint, {clip, Picture(), _drawnMaterial});
}

void Graphic::Repaint(GlyphAtlas& atlas) {
    _isMeshDirty = false;
    _mesh.Clear();
    Painter painter(_mesh, atlas, _raster.Pixels, _raster.PixelsPerUnit);
    Paint(painter);
    ForEachEnabled<MeshModifier>(Object(), [this](MeshModifier& modifier) { modifier.ModifyMesh(_mesh); });
}

void Graphic::ChooseMaterial() {
    _isMaterialDirty = false;
    _drawnMaterial = nullptr;
    ForEachEnabled<MaterialModifier>(
        Object(), [this](MaterialModifier& modifier) { _drawnMaterial = modifier.ModifyMaterial(_drawnMaterial); });
}

}  // namespace engine
