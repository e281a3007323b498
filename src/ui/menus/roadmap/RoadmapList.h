#pragma once

#include "ui/framework/lists/AbstractVirtualListLayout.h"
#include "ui/framework/lists/VirtualListView.h"

namespace UI::Roadmap {

/// The roadmap's strip of levels. Moves and submits go to the cards of the selected row before the list gets them.
class RoadmapList : public VirtualListView {
public:
    void OnMove(engine::MoveDirection direction) override;
    void OnSubmit() override;
};

/// Places rows of different widths. Unlike other lists it jumps to a row, without a glide.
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
    std::vector<float> _positions;  // the left edge of every row, and after them the end of the strip
};

}  // namespace UI::Roadmap
