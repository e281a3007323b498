/*
 * Fits rectangles to the safe area, a target, the parent or a sprite. Each component reads the
 * current geometry and writes straight into its own rectangle, remembering no earlier result, so a
 * repeated call simply works it out afresh. All run again each frame; all but ChildFitter also run
 * on enabling, so that they don't wait for the first frame.
 */
#include "ui/framework/fitting/Fitters.h"

#include "engine/platform/Screen.h"
#include "engine/ui/files/LayoutClass.h"

namespace UI {

const engine::LayoutClass<SafeCanvasScaler> safeCanvasScalerClass{"SafeCanvasScaler"};
const engine::LayoutClass<ChildFitter> childFitterClass{"ChildFitter"};
const engine::LayoutClass<FitParent> fitParentClass{"FitParent"};

void SafeCanvasScaler::OnEnable() {
    UiComponent::OnEnable();
    OnLateFrame();
}

void SafeCanvasScaler::OnLateFrame() {
    engine::RectTransform& rect = Rectangle();
    const engine::RectTransform& parent = *engine::Ref(rect.Parent());
    const engine::Screen::Area safe = engine::Screen::SafeArea();
    const glm::vec2 low = parent.ScreenToLocal(safe.Corner);
    const glm::vec2 size = parent.ScreenToLocal(safe.Corner + safe.Size) - low;
    // Written as a negation so that a NaN height is turned away as well as zero or less; a zero
    // height would make the scale 0, which divides below.
    if (!(size.y > 0)) return;

    constexpr float tolerance = 0.01f;
    // With a least height of 450, an area of 800 by 360 gives 0.8: the content is laid out at 1000
    // by 450 and drawn at 800 by 360.
    const float scale = size.y < _minHeight - tolerance ? size.y / _minHeight : 1;
    rect.SetAnchors({0, 0}, {0, 0});
    rect.SetSizeDelta(size / scale);
    // Both anchors sit in the parent's lower left corner, so the position is counted from there.
    // The pivot's share uses the size as drawn, not the enlarged layout size.
    rect.SetAnchoredPosition(low - parent.LocalRect().Min() + size * rect.Pivot());
    rect.Scale = glm::vec2(scale);
}

void ChildFitter::OnLateFrame() {
    if (!Target) return;

    const glm::vec2 size = Target->Size() + Margin.Sum();
    if (HorizontalFit == FitMode::Fit) Rectangle().SetSize(engine::Axis::X, size.x);
    if (VerticalFit == FitMode::Fit) Rectangle().SetSize(engine::Axis::Y, size.y);
}

void FitParent::OnEnable() {
    UiComponent::OnEnable();
    OnFrame();
}

void FitParent::OnFrame() {
    const engine::RectTransform* parent = Rectangle().Parent();
    const glm::vec2 size = Rectangle().Size();
    // The size divides below, so an empty rectangle keeps its old scale.
    if (!parent || size.x <= 0 || size.y <= 0) return;

    const glm::vec2 room = parent->Size() / size;
    // The smaller ratio wins: 200 by 100 in a parent of 300 by 300 gives 1.5 and 3, hence 1.5.
    Rectangle().Scale = glm::vec2(engine::Min(room.x, room.y));
}

}  // namespace UI

const engine::LayoutClass<ImageAspectRatioFitter> imageAspectRatioFitterClass{"ImageAspectRatioFitter"};

void ImageAspectRatioFitter::OnEnable() {
    UiComponent::OnEnable();
    UpdateRect();
}

float ImageAspectRatioFitter::AspectRatio() const {
    const engine::UiSprite& sprite = engine::Ref(Object().Get<engine::Image>())->Sprite();
    return sprite ? sprite.NaturalSize().x / sprite.NaturalSize().y : -1;
}

void ImageAspectRatioFitter::UpdateRect() {
    const float aspect = AspectRatio();
    if (aspect <= 0 || _aspectMode == AspectMode::None) return;

    engine::RectTransform& rect = Rectangle();
    if (_aspectMode == AspectMode::WidthControlsHeight) {
        rect.SetSize(engine::Axis::Y, rect.Size().x / aspect);
    } else if (_aspectMode == AspectMode::HeightControlsWidth) {
        rect.SetSize(engine::Axis::X, rect.Size().y * aspect);
    } else {
        const glm::vec2 room = rect.Parent() ? rect.Parent()->Size() : glm::vec2(0);
        // For a square sprite in 400 by 200, fitting takes the full height and gives 200 by 200;
        // enveloping takes the full width and gives 400 by 400.
        const bool takesFullWidth = (_aspectMode == AspectMode::FitInParent) != (room.y * aspect < room.x);
        rect.SetAnchors({0, 0}, {1, 1});
        rect.SetAnchoredPosition({0, 0});
        // The anchors span the parent, so this is the difference from the parent's size, not the
        // size itself.
        rect.SetSizeDelta(takesFullWidth ? glm::vec2(0, room.x / aspect - room.y)
                                         : glm::vec2(room.y * aspect - room.x, 0));
    }
}
