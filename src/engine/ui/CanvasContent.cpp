#include "engine/ui/CanvasContent.h"

#include <algorithm>

#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/graphics/Mask.h"
#include "engine/ui/layout/LayoutPass.h"

namespace engine {

std::span<const PlacedGraphic> CanvasContent::Collect(const Canvas& root, Purpose purpose) {
    LayoutPass::Current().Run();
    _purpose = purpose;
    _needsSorting = false;
    _graphics.clear();
    _clips.assign(1, {});

    const Rect whole = Rect::FromMinMax({0, 0}, root.Size());
    Visit(root.Rectangle(), {.Area = whole, .ToCanvas = {glm::mat2(root.PixelsPerUnit())}, .Tint = Color::White},
          false);
    if (_needsSorting) std::ranges::stable_sort(_graphics, {}, &PlacedGraphic::Order);
    return _graphics;
}

void CanvasContent::Visit(const RectTransform& rect, PlacedGraphic placed, bool isMasked) {
    const RectTransform::Roles& roles = rect.KnownRoles();
    if (roles.Canvas && !roles.Canvas->IsEnabled()) return;
    if (roles.Canvas && roles.Canvas->OverridesSorting() && !roles.Canvas->IsRoot()) {
        placed.Order = roles.Canvas->SortingOrder();
        placed.Clip = 0;  // it has been lifted out of its surroundings
        _needsSorting = true;
    }

    const glm::vec2 size = rect._laidOutSize;
    placed.ToCanvas = placed.ToCanvas * rect.ToParent(placed.Area);
    placed.Area = {-rect._pivot.x * size.x, -rect._pivot.y * size.y, size.x, size.y};
    placed.Tint = placed.Tint * rect.StateTint;
    if (_purpose == Purpose::Drawing) {
        // Content that scrolls moves by whole pixels, or its pieces would round differently and tremble.
        if (isMasked) placed.ToCanvas.Offset = glm::round(placed.ToCanvas.Offset);
        if (rect.StateScale != 1) {
            placed.ToCanvas =
                placed.ToCanvas * Affine{glm::mat2(rect.StateScale), placed.Area.Center() * (1 - rect.StateScale)};
        }
    }
    if (roles.Fader) {
        placed.Tint.a *= roles.Fader->Opacity;
        placed.TakesPointer &= roles.Fader->TakesPointer;
    }

    for (Graphic* graphic : roles.Graphics) {
        placed.Graphic = graphic;
        _graphics.push_back(placed);
    }
    if (roles.Mask) {
        _clips.push_back(roles.Mask->Narrow(_clips[placed.Clip], placed.Area, placed.ToCanvas));
        placed.Clip = static_cast<int>(_clips.size()) - 1;
    }
    for (const RectTransform* child : rect.Children()) Visit(*child, placed, roles.Mask != nullptr);
}

}  // namespace engine
