#include "ui/framework/navigation/ScrollViewAutoScroller.h"

#include "engine/ui/files/LayoutClass.h"
#include "engine/ui/layout/LayoutGroup.h"
#include "match/input/gamepad/JoystickInputController.h"

namespace UI {
namespace {

const engine::LayoutClass<ScrollViewAutoScroller> scrollViewAutoScrollerClass{"ScrollViewAutoScroller"};

float HalfGapOf(const engine::ScrollView& view) {
    const auto* group = view.Content()->Object().Get<engine::LayoutGroup>();
    return group ? group->Gap() / 2 : 0;
}

/// How far the target sticks out of the view: negative at the left or the bottom, 0 when it is inside.
float Overhang(const engine::ScrollView& view, const engine::RectTransform& target, engine::Axis axis) {
    constexpr float tolerance = 0.01f;
    const engine::Rect window = view.Viewport().LocalRect(), bounds = target.BoundsIn(view.Viewport());
    const float low = Along(bounds.Min() - window.Min(), axis), high = Along(bounds.Max() - window.Max(), axis);
    return low < -tolerance ? low : high > tolerance ? high : 0;
}

/// Sideways it scrolls further than necessary, until the target is at about the middle of the view.
void ScrollSideways(engine::ScrollView& view, const engine::RectTransform& target) {
    const float overhang = Overhang(view, target, engine::Axis::X);
    const float width = view.Viewport().Size().x, hidden = view.Content()->Size().x - width;
    if (overhang == 0 || hidden <= 0) return;

    const engine::Rect bounds = target.BoundsIn(*view.Content());
    const float edge = overhang < 0 ? bounds.Min().x + HalfGapOf(view) : bounds.Max().x - HalfGapOf(view);
    view.SetPosition(engine::Axis::X, engine::Clamp01((width / 2 + edge) / hidden));
    ScrollIntoView(view, target, engine::Axis::X);  // a wide content may have to be scrolled further
}

}  // namespace

void ScrollIntoView(engine::ScrollView& view, const engine::RectTransform& target, engine::Axis axis) {
    if (!view.Content()) return;

    const float overhang = Overhang(view, target, axis);
    const float hidden = Along(view.Content()->Size() - view.Viewport().Size(), axis);
    if (overhang == 0 || hidden <= 0) return;

    const float way = overhang + std::copysign(HalfGapOf(view), overhang);
    view.SetPosition(axis, engine::Clamp01(view.Position(axis) + way / hidden));
}

void ScrollViewAutoScroller::OnFrame() {
    if (!_targetRectTransform || !JoystickInputController::IsGamepadActive()) return;

    const engine::RectTransform& target = *std::exchange(_targetRectTransform, nullptr);
    engine::ScrollView* view = _scrollRect ? _scrollRect.Get() : Object().Get<engine::ScrollView>();
    if (!view || !view->Content()) return;

    ScrollSideways(*view, target);
    ScrollIntoView(*view, target, engine::Axis::Y);
}

}  // namespace UI
