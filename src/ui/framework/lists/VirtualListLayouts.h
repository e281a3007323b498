#pragma once

#include "engine/ui/controls/WheelSteps.h"
#include "ui/framework/lists/AbstractVirtualListLayout.h"

namespace UI {

/// A row that scrolls sideways. It brings an item as near to the middle as its ends allow.
class VirtualListHorizontalLayout : public AbstractVirtualListLayout {
public:
    VirtualListHorizontalLayout() : AbstractVirtualListLayout(engine::Axis::X, /*itemSize*/ 100) {}

protected:
    float OffsetFor(int displayIndex) const override;
};

/// A column. It scrolls just so far that an item can be seen whole, and hides the slots beyond its data.
class VirtualListVerticalLayout : public AbstractVirtualListLayout {
public:
    VirtualListVerticalLayout() : AbstractVirtualListLayout(engine::Axis::Y, /*itemSize*/ 64) {}

protected:
    float OffsetFor(int displayIndex) const override;
    void UpdatePosition(engine::RectTransform& item, int displayIndex) const override;
};

/// An endless carousel: the item in the middle is the largest and on top, and after a fling the nearest one comes to
/// rest there. Lists of one or two items stand still, from the left. Its scroll view needs free edges.
class VirtualListPickerLayout : public AbstractVirtualListLayout {
public:
    VirtualListPickerLayout() : AbstractVirtualListLayout(engine::Axis::X, /*itemSize*/ 100) {}

    void Init(int dataCount, int itemsCount) override;
    int UpdateItemPosition(engine::RectTransform& item, int slot) override;

    /// The display index whose slot is nearest to the middle of the view.
    int GetNearestDataIndex() const;

    void OnWheel(const engine::PointerEvent& pointer) override;

protected:
    void OnLateFrame() override;
    float OffsetFor(int displayIndex) const override { return CenterOf(displayIndex) - ViewLength() / 2; }
    float WayTo(int displayIndex) const override;

private:
    bool Turns() const { return _itemsCount > 2; }
    /// The display index in the middle of the view; between two items, a fraction.
    float PlaceInMiddle() const { return (Offset() + ViewLength() / 2 - _itemSize / 2) / Stride(); }
    void Snap();

    engine::WheelSteps _wheel;
    int _restingAt = 0;  // the nearest display index at the end of the last frame
};

}  // namespace UI
