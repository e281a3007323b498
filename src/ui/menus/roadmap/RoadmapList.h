#pragma once

#include "ui/framework/lists/AbstractVirtualListLayout.h"
#include "ui/framework/lists/VirtualListView.h"

namespace UI::Roadmap {

/// The strip of levels. Its moves and its submit go to the cards of the selected row first.
class RoadmapList : public VirtualListView {
public:
    void OnMove(engine::MoveDirection direction) override;
    void OnSubmit() override;
};

/// Places rows of different widths, and jumps where other lists glide.
class RoadmapLayout : public AbstractVirtualListLayout {
public:
    RoadmapLayout() : AbstractVirtualListLayout(engine::Axis::X, /*itemSize*/ 0) {}

    void Init(int dataCount, int itemsCount) override;
    int UpdateItemPosition(engine::RectTransform& item, int slot) override;

protected:
    void OnLateFrame() override;
    float OffsetFor(int displayIndex) const override;
    void UpdatePosition(engine::RectTransform& item, int displayIndex) const override;

private:
    std::vector<float> _positions;  // the left edge of every row, and at last the end of the strip
};

}  // namespace UI::Roadmap
