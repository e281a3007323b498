#pragma once

#include <optional>

#include "engine/ui/controls/ScrollView.h"
#include "ui/framework/lists/IVirtualListLayout.h"

namespace UI {

/// Places the items of the VirtualListView beside it in slots of one size along an axis, numbered from the content's
/// left or top edge. Of n items, the i-th takes the slots i, i + n, i + 2n and so on, whichever is nearest to the view.
/// It also moves the scroll view to a slot that was asked for, until the player drags or turns the wheel.
class AbstractVirtualListLayout : public engine::UiComponent,
                                  public IVirtualListLayout,
                                  public engine::DragHandler,
                                  public engine::WheelHandler {
public:
    /// The smaller, the faster a glide: its speed is the way that is left, divided by this many seconds.
    static constexpr float GlideTime = 0.3f;

    engine::Axis Direction() const override { return _direction; }

    void Init(int dataCount, int itemsCount) override;
    int UpdateItemPosition(engine::RectTransform& item, int slot) override;
    void ScrollToItem(int displayIndex, float time) override;
    std::optional<int> TargetItemIndex() const { return _targetItemIndex; }
    bool IsInView(int displayIndex) const override;

    /// The player is dragging the list.
    bool IsDragging() const { return ScrollRect().IsDragging(); }

    /// The rectangle of the viewport, and that of a child of its content, both in the viewport's space: the child can
    /// be seen while they overlap.
    static engine::Rect GetLocalRect(const engine::RectTransform& viewport) { return viewport.LocalRect(); }
    static engine::Rect GetLocalRect(const engine::RectTransform& viewport, const engine::RectTransform& child) {
        return child.BoundsIn(viewport);
    }
    /// The left and the right edge of a rectangle from GetLocalRect.
    static std::pair<float, float> GetLocalCornersX(const engine::Rect& rect) { return {rect.Min().x, rect.Max().x}; }

    int Order() const override { return engine::order::Scrolling - 1; }
    void OnDragBegin(const engine::PointerEvent&) override { DropTarget(); }
    void OnDrag(const engine::PointerEvent&) override { DropTarget(); }
    void OnWheel(const engine::PointerEvent&) override { DropTarget(); }

    template <class V> static void Fields(V& v) {
        v("item-size", &AbstractVirtualListLayout::_itemSize);
        v("spacing", &AbstractVirtualListLayout::_spacing);
    }

protected:
    /// The list jumps to a target that is nearer than this, in units of the canvas.
    static constexpr float CloseEnough = 5;

    AbstractVirtualListLayout(engine::Axis direction, float itemSize) : _itemSize(itemSize), _direction(direction) {}

    void OnLateFrame() override;

    /// The offset at which the list shows that slot.
    virtual float OffsetFor(int displayIndex) const = 0;
    /// How far a glide still has to go.
    virtual float WayTo(int displayIndex) const { return OffsetFor(displayIndex) - Offset(); }
    virtual void UpdatePosition(engine::RectTransform& item, int displayIndex) const;

    engine::ScrollView& ScrollRect() const { return *engine::Ref(Object().Get<engine::ScrollView>()); }
    float Stride() const { return _itemSize + _spacing; }
    float CenterOf(int displayIndex) const { return Stride() * static_cast<float>(displayIndex) + _itemSize / 2; }
    float ViewLength() const { return Along(ScrollRect().Viewport().Size(), _direction); }
    float ContentLength() const { return Stride() * static_cast<float>(_dataLength); }
    /// Limits an offset to what can be scrolled; 0 when everything fits.
    float Clamped(float offset) const;

    /// How much of the content lies before the view's left or top edge.
    float Offset() const;
    void JumpTo(float offset);
    void DropTarget();

    float _itemSize, _spacing = 0;
    int _dataLength = 0, _itemsCount = 0;

private:
    /// By how much the content must be moved to make the offset grow by `way`.
    glm::vec2 Movement(float way) const {
        return _direction == engine::Axis::X ? glm::vec2(-way, 0) : glm::vec2(0, way);
    }

    engine::Axis _direction;
    std::optional<int> _targetItemIndex;
    float _scrollTime = 0;
};

}  // namespace UI
