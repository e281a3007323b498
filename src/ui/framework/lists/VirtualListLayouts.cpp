/*
 * Decides, for a row, a column and a carousel, which scroll offset shows a display index. The row
 * and the column clamp that offset to their ends; the carousel does not, and also scales and
 * stacks its items by their distance from the middle. Its OnLateFrame either follows a target,
 * leaves a drag alone or lets Snap choose a target.
 */
#include "ui/framework/lists/VirtualListLayouts.h"

#include <cmath>

#include "engine/ui/files/LayoutClass.h"

namespace UI {
namespace {

constexpr float ShrinkPerViewWidth = 0.8f, SmallestScale = 0.82f, ScaleOfAPair = 0.95f;
constexpr float FlyingViewsPerSecond = 0.25f;  // a picker that moves faster is still flying, and does not snap

const engine::LayoutClass<VirtualListHorizontalLayout> virtualListHorizontalLayoutClass{"VirtualListHorizontalLayout"};
const engine::LayoutClass<VirtualListVerticalLayout> virtualListVerticalLayoutClass{"VirtualListVerticalLayout"};
const engine::LayoutClass<VirtualListPickerLayout> virtualListPickerLayoutClass{"VirtualListPickerLayout"};

}  // namespace

float VirtualListHorizontalLayout::OffsetFor(int displayIndex) const {
    // The second modulo brings negative indices into range: with 5 data, -1 becomes 4 and 7
    // becomes 2.
    const int index = (displayIndex % _dataLength + _dataLength) % _dataLength;
    return Clamped(CenterOf(index) - ViewLength() / 2);
}

float VirtualListVerticalLayout::OffsetFor(int displayIndex) const {
    constexpr float tolerance = 0.5f;
    // A step past either end lands on the opposite end.
    const int index = displayIndex < 0 ? _dataLength - 1 : displayIndex < _dataLength ? displayIndex : 0;
    const float top = CenterOf(index) - _itemSize / 2, bottom = top + _itemSize, offset = Offset();

    // With a view of 200 at offset 0, a bottom of 256 and a spacing of 8, the new offset is 256 +
    // 4 - 200 = 60. An item already in view keeps the offset; the tolerance ignores rounding
    // errors.
    if (bottom > offset + ViewLength() + tolerance) return Clamped(bottom + _spacing / 2 - ViewLength());
    return Clamped(top < offset - tolerance ? top : offset);
}

void VirtualListVerticalLayout::UpdatePosition(engine::RectTransform& item, int displayIndex) const {
    AbstractVirtualListLayout::UpdatePosition(item, displayIndex);
    item.Object().SetActive(displayIndex >= 0 && displayIndex < _dataLength);
}

void VirtualListPickerLayout::Init(int dataCount, int itemsCount) {
    AbstractVirtualListLayout::Init(dataCount, itemsCount);
    ScrollRect().IsHorizontal = Turns();
}

int VirtualListPickerLayout::UpdateItemPosition(engine::RectTransform& item, int slot) {
    if (!Turns()) {
        UpdatePosition(item, slot);
        item.Scale = glm::vec2(_itemsCount == 1 ? 1 : ScaleOfAPair);
        return slot;
    }

    const int displayIndex = AbstractVirtualListLayout::UpdateItemPosition(item, slot);
    const float fromMiddle = std::abs(OffsetFor(displayIndex) - Offset()) / engine::Max(ViewLength(), 1.0f);
    // An item 0.1 of the view width from the middle gets scale 0.92; from 0.225 on it stays at
    // 0.82.
    item.Scale = glm::vec2(engine::Clamp(1 - ShrinkPerViewWidth * fromMiddle, SmallestScale, 1.0f));

    const int topmost = item.Object().Parent()->ChildCount() - 1;
    // Later siblings are drawn on top. Among 5 children the middle item gets index 4 and one two
    // places away gets 2.
    item.Object().SetSiblingIndex(engine::Max(topmost - std::abs(GetNearestDataIndex() - displayIndex), 0));
    return displayIndex;
}

int VirtualListPickerLayout::GetNearestDataIndex() const {
    return static_cast<int>(std::nearbyint(PlaceInMiddle()));
}

/// To reach a target that lies far back, it moves forward, past the end of the data and on from the start.
float VirtualListPickerLayout::WayTo(int displayIndex) const {
    const float way = OffsetFor(displayIndex) - Offset(), turn = ContentLength();
    // With a turn of 1000, a way of -700 becomes 300, while -400 is short enough to go back.
    return way < -turn / 2 ? way - turn * std::floor(way / turn) : way;
}

void VirtualListPickerLayout::OnWheel(const engine::PointerEvent& pointer) {
    const int steps = _wheel.Take(pointer.Wheel);
    // Counts from the target while a glide is under way, so quick wheel steps add up: one more
    // step on the way to 3 leads to 4.
    if (steps != 0 && ScrollRect().IsEnabled()) ScrollToItem(TargetItemIndex().value_or(_restingAt) + steps, GlideTime);
}

void VirtualListPickerLayout::OnLateFrame() {
    if (!Turns()) {
        DropTarget();
        JumpTo(0);
    } else if (TargetItemIndex()) {
        AbstractVirtualListLayout::OnLateFrame();
    } else if (!ScrollRect().IsDragging()) {
        Snap();
    }
    _restingAt = GetNearestDataIndex();
}

void VirtualListPickerLayout::Snap() {
    const float velocity = ScrollRect().Velocity.x;
    // Nothing to do at rest, and too early in a fast fling: in a view 400 wide, above a speed of
    // 100.
    if (velocity == 0 || std::abs(velocity) > FlyingViewsPerSecond * ViewLength()) return;

    const float place = PlaceInMiddle();
    if (std::abs(place - static_cast<float>(GetNearestDataIndex())) * _itemSize <= CloseEnough) return;
    // The sign of the velocity picks the side: place 2.3 leads to 2 if it is positive and to 3 if
    // negative.
    ScrollToItem(static_cast<int>(velocity > 0 ? std::floor(place) : std::ceil(place)), GlideTime);
}

}  // namespace UI
