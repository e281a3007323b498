#include "ui/menus/roadmap/RoadmapList.h"

#include "engine/ui/files/LayoutClass.h"
#include "ui/menus/roadmap/RoadmapListItem.h"

namespace UI::Roadmap {
namespace {

constexpr float RowOverlap = 4;

const engine::LayoutClass<RoadmapList> roadmapListClass{"RoadmapList"};
const engine::LayoutClass<RoadmapLayout> roadmapLayoutClass{"RoadmapLayout"};

}  // namespace

void RoadmapList::OnMove(engine::MoveDirection direction) {
    IListItem* row = ShownSelection();
    const int step = OwnsStick(direction) ? 0 : StepFor(direction);
    const bool staysInRow = row && step != 0 && (step < 0 ? row->HandleScrollLeft() : row->HandleScrollRight());
    if (!staysInRow) VirtualListView::OnMove(direction);
}

void RoadmapList::OnSubmit() {
    if (const auto* row = dynamic_cast<RoadmapListItem*>(ShownSelection())) row->ClickSelectedCard();
}

void RoadmapLayout::Init(int dataCount, int itemsCount) {
    AbstractVirtualListLayout::Init(dataCount, itemsCount);

    const ListData& rows = Object().Get<VirtualListView>()->Data();
    _positions.assign(1, 0);
    for (int index = 0; index < dataCount; ++index)
        _positions.push_back(_positions.back() + RoadmapListItem::CalculateWidth(rows[index].As<LevelInfo>()));
    ScrollRect().Content()->SetWidth(_positions.back());
}

int RoadmapLayout::UpdateItemPosition(engine::RectTransform& item, int slot) {
    int row = slot;
    while (Offset() > _positions[row + 1] && row < _dataLength - _itemsCount) row += _itemsCount;
    UpdatePosition(item, row);
    return row;
}

void RoadmapLayout::UpdatePosition(engine::RectTransform& item, int displayIndex) const {
    item.SetAnchors({0, 0}, {0, 1});
    item.SetPivot({0, 0.5f});
    item.SetSizeDelta({_positions[displayIndex + 1] - _positions[displayIndex] + RowOverlap, 0});
    item.SetAnchoredPosition({_positions[displayIndex], 0});
}

float RoadmapLayout::OffsetFor(int displayIndex) const {
    return std::min(_positions[displayIndex], std::max(_positions.back() - ViewLength(), 0.0f));
}

void RoadmapLayout::OnLateFrame() {
    const std::optional<int> target = TargetItemIndex();
    if (!target) return;

    DropTarget();
    ScrollRect().Velocity = {};
    JumpTo(OffsetFor(std::clamp(*target, 0, _dataLength)));
}

}  // namespace UI::Roadmap
