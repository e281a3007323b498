/*
 * Moves a content rectangle behind a viewport and keeps it between the edges. Drags, the wheel,
 * Reveal and coasting work out a way in units, ask WayBack how far that would overshoot, and pass
 * the result on to Move, which shifts the content and raises ValueChanged_E. OnLateFrame then
 * turns the frame's drag into Velocity or lets the content coast, reports moves made from outside,
 * and updates the fade and the thumb. Ways are in viewport units with y upwards, so going down a
 * page is a positive y.
 */
#include "engine/ui/controls/ScrollView.h"

#include <cmath>

#include "engine/scene/Clock.h"
#include "engine/ui/events/EventSystem.h"
#include "engine/ui/graphics/Mask.h"

namespace engine {
namespace {

constexpr float UnitsPerNotch = 40;
constexpr float SpeedLeftAfterASecond = 0.125f;
constexpr float SpeedOfRest = 1;
constexpr float SpeedFollowsDragPerSecond = 20;
constexpr float ElasticResistance = 0.4f, ElasticReturnPerSecond = 14;
constexpr float RevealSeconds = 0.15f;
constexpr float ShortestThumb = 24;

/// Less than this does not count as larger, or as outside.
constexpr float Slack = 0.01f;

// The larger part of the drag decides, and a tie counts as vertical: 12 sideways and 5 down ask
// for IsHorizontal.
bool MovesAlong(const ScrollView& view, const PointerEvent& drag) {
    const glm::vec2 way = glm::abs(drag.Screen - drag.PressScreen);
    return way.x > way.y ? view.IsHorizontal : view.IsVertical;
}

ScrollView* ViewRound(const ScrollView& view) {
    const SceneObject* parent = view.Object().Parent();
    return parent ? parent->GetInParents<ScrollView>() : nullptr;
}

}  // namespace

void ScrollView::OnBound() {
    const SceneObject* first = Viewport().Object().Child(0);
    if (!_content && first) _content = first->Get<RectTransform>();
    if (_content) SetContent(*_content);
}

void ScrollView::SetContent(RectTransform& content) {
    _content = &content;
    if (content.IsPinned()) return;
    if (IsHorizontal) _content->SetLeft(0);
    if (IsVertical) _content->SetTop(0);
}

void ScrollView::OnEnable() {
    UiComponent::OnEnable();
    WhileEnabled += EventSystem::Current().SelectionChanged_E.Connect(this, &ScrollView::OnSelectionChanged);
    if (!_content) return;
    WhileEnabled += _content->SizeChanged_E.Connect(&Rectangle(), &RectTransform::SetLayoutDirty);
    TellIfMoved();  // it may have been put elsewhere while nobody saw it
}

void ScrollView::OnDisable() {
    UiComponent::OnDisable();
    _dragPointer.reset();
    Velocity = {};
}

float ScrollView::PreferredSize(Axis axis) {
    return _content ? _content->PreferredSize(axis) : 0;
}

Rect ScrollView::ContentBounds() const {
    const Rect own = _content->LocalRect();
    const glm::vec2 pivot = _content->LocalPosition();
    return Rect::FromMinMax(pivot + own.Min(), pivot + own.Max());
}

float ScrollView::Position(Axis axis) const {
    const float atRest = axis == Axis::X ? 0 : 1;
    if (!_content) return atRest;
    const Rect view = Viewport().LocalRect(), content = ContentBounds();
    const float hidden = Along(content.Size() - view.Size(), axis);
    // With 300 units of content in a view of 100, 200 are hidden. If the content's lower edge lies
    // 200 below the view's, that is 200 / 200 = 1, the top.
    return hidden > Slack ? Along(view.Min() - content.Min(), axis) / hidden : atRest;
}

void ScrollView::SetPosition(Axis axis, float position) {
    const float hidden = _content ? Along(_content->Size() - Viewport().Size(), axis) : 0;
    if (hidden <= Slack) return;

    glm::vec2 way;
    Along(way, axis) = (Position(axis) - position) * hidden;
    // Writing back the position that is already there must not stop a glide or the coasting.
    if (glm::length(way) <= Slack) return;
    _glide.Stop();
    Along(Velocity, axis) = 0;
    Move(way);
}

void ScrollView::Jump(glm::vec2 way) {
    _glide.Stop();
    Velocity = {};
    Move(way);
}

glm::vec2 ScrollView::WayBack(glm::vec2 way) const {
    if (Edges == ScrollEdges::Free) return {};

    // Content that is too small stays at the left and at the top.
    const Rect view = Viewport().LocalRect(), content = ContentBounds();
    const glm::vec2 toLowEdge = view.Min() - content.Min() - way, toHighEdge = view.Max() - content.Max() - way;
    // Larger content gets zero until a gap shows at an edge. For smaller content the low edge wins
    // in x and the high edge in y: 60 units at x = 10 in a view from 0 to 100 give toLowEdge -10
    // and toHighEdge 30, hence -10, back to the left.
    const glm::vec2 back(Min(Max(toHighEdge.x, 0), toLowEdge.x), Max(Min(toLowEdge.y, 0), toHighEdge.y));
    return back * MovingAxes() * glm::step(Slack, glm::abs(back));
}

void ScrollView::Move(glm::vec2 way) {
    if (!_content) return;
    _content->SetAnchoredPosition(_content->AnchoredPosition() + way);
    if (way == glm::vec2(0)) return TellIfMoved();

    // Also if it is back where it was told last: somebody has put it elsewhere since.
    _toldAt = _content->AnchoredPosition();
    ValueChanged_E.Raise(Position());
}

void ScrollView::TellIfMoved() {
    const glm::vec2 now = _content->AnchoredPosition();
    if (std::exchange(_toldAt, now) != now) ValueChanged_E.Raise(Position());
}

void ScrollView::Glide(glm::vec2 way, float seconds, std::function<void()> arrived) {
    Velocity = {};
    // Each step adds the progress gained since the last one, so shifts from elsewhere during the
    // glide survive: progress 0.6 and then 1 move by 0.6 and 0.4 of the way.
    _glide.Play(*this, seconds, Ease::Out, [this, way, arrived, done = 0.0f](float progress) mutable {
        Move(way * (progress - std::exchange(done, progress)));
        if (progress == 1 && arrived) arrived();
    });
}

glm::vec2 ScrollView::CoastingWay() const {
    // The sum of a speed that shrinks to 0.125 of itself each second: 1000 units a second still
    // cover 1000 / 2.08, about 481 units.
    return Velocity / -std::log(SpeedLeftAfterASecond);
}

void ScrollView::Reveal(const RectTransform& target) {
    if (!_content) return;

    // Clear of the fade, where the viewport has room for that.
    const Rect view = Viewport().LocalRect(), bounds = target.BoundsIn(Viewport());
    // A target 60 high in a view of 100 leaves 20 on each side, so the margin is 20 even if the
    // fade is 34. One larger than the view gets 0.
    const glm::vec2 margin = glm::clamp((view.Size() - bounds.Size()) / 2.0f, 0.0f, _fade);
    const glm::vec2 way =
        (glm::max(view.Min() + margin - bounds.Min(), 0.0f) + glm::min(view.Max() - margin - bounds.Max(), 0.0f)) *
        MovingAxes();
    Glide(way + WayBack(way), RevealSeconds);
}

void ScrollView::OnSelectionChanged(SceneObject* selected) {
    if (!selected || !_content || !selected->IsWithin(_content->Object()) || !EventSystem::Current().IsLedByKeys())
        return;
    if (const RectTransform* target = selected->Get<RectTransform>()) Reveal(*target);
}

void ScrollView::OnDragPossible(const PointerEvent& pointer) {
    if (pointer.IsPrimary() && !IsVelocityDriven) Velocity = {};
}

void ScrollView::OnDragBegin(const PointerEvent& pointer) {
    if (!pointer.IsPrimary() || !_content || IsDragging()) return;

    // A drag up or down a page may begin on a strip of cards in it.
    ScrollView* outer = MovesAlong(*this, pointer) ? nullptr : ViewRound(*this);
    // The outer view gets the drag only if it can follow it; otherwise this one keeps it. After
    // handing over, _dragPointer stays empty here, which is why OnDrag and OnDragEnd pass the
    // pointer on outwards.
    if (outer && outer->IsActiveAndEnabled() && MovesAlong(*outer, pointer)) {
        outer->OnDragBegin(pointer);
        return;
    }
    EventSystem::Current().OnListDragged();
    _dragPointer = pointer.Id;
    _glide.Stop();
    Velocity = {};
    DragBegan_E.Raise(pointer);
}

void ScrollView::OnDrag(const PointerEvent& pointer) {
    if (_dragPointer != pointer.Id) {
        if (ScrollView* outer = ViewRound(*this)) outer->OnDrag(pointer);
        return;
    }
    if (!_content) return;

    const RectTransform& view = Viewport();
    const glm::vec2 way =
        (view.ScreenToLocal(pointer.Screen) - view.ScreenToLocal(pointer.Screen - pointer.Moved)) * MovingAxes();
    // Counted before the edges damp it, so that Velocity follows the pointer and not the slowed
    // content.
    _draggedInFrame += way;
    const glm::vec2 beyondEdge = WayBack() - WayBack(way);
    // At the left edge a pull of 10 to the right makes beyondEdge 10, and elastic content moves 10
    // - 10 * 0.6 = 4. Clamped content gets -10 from WayBack and stays; with Free that is zero and
    // the whole way counts.
    Move(Edges == ScrollEdges::Elastic ? way - beyondEdge * (1 - ElasticResistance) : way + WayBack(way));
    Dragged_E.Raise(pointer);
}

void ScrollView::OnDragEnd(const PointerEvent& pointer) {
    if (_dragPointer != pointer.Id) {
        if (ScrollView* outer = ViewRound(*this)) outer->OnDragEnd(pointer);
        return;
    }
    _dragPointer.reset();
    DragEnded_E.Raise(pointer);
}

void ScrollView::OnWheel(const PointerEvent& pointer) {
    if (!_content) return;
    const glm::vec2 notches = IsVertical ? -pointer.Wheel : glm::vec2(pointer.Wheel.y - pointer.Wheel.x, 0);
    const glm::vec2 way = notches * UnitsPerNotch * MovingAxes();
    _glide.Stop();
    Velocity = {};
    Move(way + WayBack(way));
}

void ScrollView::OnLateFrame() {
    if (!_content) return;

    const float seconds = Time().RealDelta();
    const glm::vec2 dragged = std::exchange(_draggedInFrame, {});
    if (!IsDragging()) {
        Coast(seconds);
    } else if (seconds > 0) {
        // At 60 frames a second a third of the difference is taken over each frame. A pointer held
        // still before its release brings the speed down, so the content is not thrown.
        Velocity = Lerp(Velocity, dragged / seconds, SpeedFollowsDragPerSecond * seconds);
    }
    if (!_content) return;  // a listener may have destroyed it
    if (IsGliding() || IsVelocityDriven) EventSystem::Current().OnListTurns(_content->Object());
    TellIfMoved();
    ShowWhereItIs();
}

void ScrollView::Coast(float seconds) {
    glm::vec2 way = Velocity * MovingAxes() * seconds;
    if (!IsVelocityDriven) {
        Velocity *= std::pow(SpeedLeftAfterASecond, seconds);
        if (glm::length(Velocity) < SpeedOfRest) Velocity = {};
    }

    const glm::vec2 back = WayBack(way);
    const float pull = Edges == ScrollEdges::Elastic ? 1 - std::exp(-ElasticReturnPerSecond * seconds) : 1;
    // Only an axis that would pass its edge is slowed. Without elastic edges pull is 1, so that
    // axis stops and its way ends at the edge.
    Velocity *= 1.0f - pull * glm::abs(glm::sign(back));
    way += back * pull;
    if (way != glm::vec2(0)) Move(way);
}

void ScrollView::ShowWhereItIs() {
    const Rect view = Viewport().LocalRect(), content = ContentBounds();
    if (Mask* mask = Viewport().Object().Get<Mask>()) {
        const glm::vec2 low = glm::clamp(view.Min() - content.Min(), 0.0f, _fade) * MovingAxes();
        const glm::vec2 high = glm::clamp(content.Max() - view.Max(), 0.0f, _fade) * MovingAxes();
        mask->Fade = {.Top = high.y, .Right = high.x, .Bottom = low.y, .Left = low.x};
    }
    if (!_thumb) return;

    const bool hasMore = IsVertical && content.Height > view.Height + Slack;
    _thumb->Object().SetActive(hasMore);
    if (!hasMore) return;
    const float length = Max(view.Height * view.Height / content.Height, ShortestThumb);
    const float position = Clamp01(Position(Axis::Y));
    _thumb->SetAnchors({0, position}, {1, position});
    // Pivot and anchor share the fraction, so at 1 the thumb's top meets its parent's top, and at
    // 0 the bottoms meet.
    _thumb->SetPivot({0.5f, position});
    _thumb->SetSizeDelta({0, length});
}

}  // namespace engine
