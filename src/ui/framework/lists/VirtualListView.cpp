#include "ui/framework/lists/VirtualListView.h"

#include "engine/ui/files/LayoutClass.h"
#include "match/input/gamepad/JoystickInputController.h"
#include "ui/framework/lists/VirtualListLayouts.h"

namespace UI {

const engine::LayoutClass<VirtualListView> virtualListViewClass{"VirtualListView"};

IVirtualListLayout& VirtualListView::Layout() const {
    auto* layout = Object().Get<IVirtualListLayout>();
    if (!layout) layout = &Object().Add<VirtualListHorizontalLayout>();
    return *layout;
}

void VirtualListView::OnEnable() {
    AbstractListView::OnEnable();
    WhileEnabled += Scrolled().Connect(this, &VirtualListView::UpdateLayout, /*order*/ -1);
    WhileEnabled += ScrollRect()->Viewport().SizeChanged_E.Connect(this, &VirtualListView::UpdateLayout);
    UpdateLayout();
}

void VirtualListView::SetData(ListData data) {
    _data = std::move(data);
    _selectedIndex = -1;
    CreatePool();
    Layout().Init(_data.Count(), _itemsCount);
    UpdateLayout();
}

void VirtualListView::CreatePool() {
    const int count = engine::Min(_poolSize, _data.Count());
    _itemsCount = 0;
    while (std::ssize(_items) < count) {
        _items.push_back(&CreateItem(_itemTemplate, ScrollRect()->Content()->Object(), /*isActive*/ false));
    }
    for (int slot = 0; slot < std::ssize(_items); ++slot) {
        _items[slot]->Object().SetActive(slot < count);
        _items[slot]->DisplayIndex = slot;
        if (slot < count) Bind(*_items[slot], slot);
    }
    _itemsCount = count;
}

void VirtualListView::Bind(IListItem& item, int dataIndex) {
    item.DataIndex = dataIndex;
    item.SetAlternation(dataIndex % 2);
    item.SetDatum(_data[dataIndex]);
    item.OnSelected(dataIndex == _selectedIndex);
}

void VirtualListView::UpdateLayout() {
    IVirtualListLayout& layout = Layout();
    for (int slot = 0; slot < _itemsCount; ++slot) {
        IListItem& item = *_items[slot];
        item.DisplayIndex = layout.UpdateItemPosition(item.Rectangle(), slot);
        if (const int dataIndex = ClampDataIndex(item.DisplayIndex); dataIndex != item.DataIndex) Bind(item, dataIndex);
    }
}

int VirtualListView::ClampDataIndex(int displayIndex) const {
    const int count = _data.Count();
    return count > 0 ? (displayIndex % count + count) % count : -1;
}

/// Where the data repeat, two items can show the same datum. This prefers the one that can be seen.
IListItem* VirtualListView::FindItemWithDataIndex(int index) const {
    IListItem* found = nullptr;
    for (int slot = 0; slot < _itemsCount; ++slot) {
        IListItem* item = _items[slot];
        if (item->DataIndex == index && (!found || Layout().IsInView(item->DisplayIndex))) found = item;
    }
    return found;
}

void VirtualListView::SetSelectedIndex(int index) {
    index = Checked(index);
    if (std::exchange(_selectedIndex, index) == index) return;

    for (const bool isSelected : {false, true}) {
        for (int slot = 0; slot < _itemsCount; ++slot) {
            IListItem& item = *_items[slot];
            if ((item.DataIndex == index) == isSelected && item.IsSelected() != isSelected) item.OnSelected(isSelected);
        }
    }
    SelectionChanged.Raise(index);
}

void VirtualListView::ScrollToSelection(bool immediate) {
    if (_selectedIndex < 0) return;

    Layout().ScrollToItem(_selectedIndex, immediate ? 0 : AbstractVirtualListLayout::GlideTime);
    UpdateLayout();
}

void VirtualListView::GoTo(const IListItem& item) {
    const int displayIndex = item.DisplayIndex;
    SetSelectedIndex(item.DataIndex);
    Layout().ScrollToItem(displayIndex, AbstractVirtualListLayout::GlideTime);
}

void VirtualListView::OnItemClicked(const ListItemEventArgs& args) {
    if (_selectionMode != ListSelectionMode::Single) return;

    GoTo(*args.Item);
    ItemClicked.Raise(args);
}

int VirtualListView::StepFor(engine::MoveDirection direction) const {
    using engine::MoveDirection;
    const bool isSideways = direction == MoveDirection::Left || direction == MoveDirection::Right;
    if (isSideways != (Layout().Direction() == engine::Axis::X)) return 0;
    return direction == MoveDirection::Left || direction == MoveDirection::Up ? -1 : 1;
}

bool VirtualListView::OwnsStick(engine::MoveDirection direction) const {
    const GamepadKey key = StickKeyOf(direction);
    return (key == _scrollLeftKey || key == _scrollRightKey) && JoystickInputController::IsKeyHold(key);
}

void VirtualListView::StepTo(int index) {
    SetSelectedIndex(index);
    const IListItem* item = ShownSelection();
    Layout().ScrollToItem(item ? item->DisplayIndex : index, AbstractVirtualListLayout::GlideTime);
}

bool VirtualListView::ProcessInput() {
    if (!TakesKeys()) return false;

    return (JoystickInputController::IsKeyHoldWithTimeInterval(_scrollLeftKey) && StepByKey(-1)) ||
           (JoystickInputController::IsKeyHoldWithTimeInterval(_scrollRightKey) && StepByKey(1));
}

bool VirtualListView::StepByKey(int step) {
    IListItem* current = ShownSelection();
    const bool isUsedByItem = current && (step < 0 ? current->HandleScrollLeft() : current->HandleScrollRight());
    const bool isAtEnd = _selectedIndex == (step < 0 ? 0 : _data.Count() - 1);
    if (isUsedByItem || (_isBlockScrollTrhought && isAtEnd)) return false;

    const int index = ClampDataIndex(step < 0 ? engine::Max(_selectedIndex, 0) - 1 : _selectedIndex + 1);
    if (!current) {
        StepTo(index);
        return false;
    }

    // Going on from the item's slot keeps the direction of the movement from the last datum to the first.
    const int displayIndex = current->DisplayIndex + step;
    SetSelectedIndex(index);
    Layout().ScrollToItem(displayIndex, AbstractVirtualListLayout::GlideTime);
    return true;
}

}  // namespace UI
