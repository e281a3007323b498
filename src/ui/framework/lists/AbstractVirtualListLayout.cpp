/*
 * Shows long data with a few items by giving each the slot that matches the current offset. Init
 * must come first, since the content's length and the page arithmetic rest on its counts.
 * ScrollToItem only notes a target; OnLateFrame then steers the scroll view's velocity towards it
 * and ends with an exact jump, unless DropTarget has cancelled it before.
 */
#include "ui/framework/lists/AbstractVirtualListLayout.h"

#include <cmath>

namespace UI {

void AbstractVirtualListLayout::Init(int dataCount, int itemsCount) {
    DropTarget();
    _dataLength = dataCount;
    _itemsCount = itemsCount;

    engine::RectTransform& content = *ScrollRect().Content();
    _direction == engine::Axis::X ? content.SetWidth(ContentLength()) : content.SetHeight(ContentLength());
    ScrollRect().Velocity = {};
}

float AbstractVirtualListLayout::Offset() const {
    // The content is anchored at its left or its top edge.
    const glm::vec2 position = ScrollRect().Content()->AnchoredPosition();
    return _direction == engine::Axis::X ? -position.x : position.y;
}

float AbstractVirtualListLayout::Clamped(float offset) const {
    // The inner maximum keeps the upper limit from falling below 0 when the content is shorter
    // than the view.
    return engine::Clamp(offset, 0.0f, engine::Max(ContentLength() - ViewLength(), 0.0f));
}

bool AbstractVirtualListLayout::IsInView(int displayIndex) const {
    const float start = CenterOf(displayIndex) - _itemSize / 2 - Offset();
    return start + _itemSize >= 0 && start <= ViewLength();
}

int AbstractVirtualListLayout::UpdateItemPosition(engine::RectTransform& item, int slot) {
    const float offset = Offset();
    // A page is one run through all items. With a stride of 100, 5 items and an offset of 730 it
    // is 1, so slot 0 first gets index 5. Rounding down also gives page -1 when the list is pulled
    // before its start.
    const int page = static_cast<int>(std::floor(offset / (Stride() * static_cast<float>(_itemsCount))));
    int displayIndex = slot + page * _itemsCount;
    // In that example index 5 ends at 600, before the view, so the item moves on one page to index
    // 10.
    if (!IsInView(displayIndex)) displayIndex += CenterOf(displayIndex) < offset ? _itemsCount : -_itemsCount;

    UpdatePosition(item, displayIndex);
    return displayIndex;
}

/// Across the list's direction an item is as broad as the content, unless it has a size of its own.
void AbstractVirtualListLayout::UpdatePosition(engine::RectTransform& item, int displayIndex) const {
    const engine::Axis across = Across(_direction);
    const std::optional<float> breadth = item.Wish(across).Size;

    // An item with its own breadth is centred across the list; otherwise the anchors span the
    // content and the extra size is 0.
    glm::vec2 low(breadth ? 0.5f : 0), high(breadth ? 0.5f : 1), size(breadth.value_or(0));
    Along(low, _direction) = Along(high, _direction) = _direction == engine::Axis::X ? 0 : 1;
    Along(size, _direction) = _itemSize;
    item.SetAnchors(low, high);
    item.SetPivot(glm::vec2(0.5f));
    item.SetSizeDelta(size);
    // Movement tells how the content shifts to reach a place, and the item lies the opposite way:
    // a centre at 150 becomes x = 150, or y = -150 below the top edge.
    item.SetAnchoredPosition(-Movement(CenterOf(displayIndex)));
}

void AbstractVirtualListLayout::ScrollToItem(int displayIndex, float time) {
    _targetItemIndex = displayIndex;
    _scrollTime = time;
}

void AbstractVirtualListLayout::DropTarget() {
    _targetItemIndex.reset();
    // Only a glide's velocity is cleared; the momentum of the player's own scrolling stays.
    if (std::exchange(ScrollRect().IsVelocityDriven, false)) ScrollRect().Velocity = {};
}

void AbstractVirtualListLayout::JumpTo(float offset) {
    ScrollRect().Jump(Movement(offset - Offset()));
}

void AbstractVirtualListLayout::OnLateFrame() {
    if (!_targetItemIndex || _dataLength == 0) return;

    const int target = *_targetItemIndex;
    const float way = WayTo(target);
    // A time of 0 must end here, as it divides below.
    if (_scrollTime <= 0 || std::abs(way) < CloseEnough) {
        DropTarget();
        JumpTo(OffsetFor(target));
    } else {
        ScrollRect().IsVelocityDriven = true;
        // Worked out anew each frame, so the glide slows down: at 0.3 seconds, 300 units left give
        // a speed of 1000, and 30 left give 100.
        ScrollRect().Velocity = Movement(way / _scrollTime);
    }
}

}  // namespace UI
