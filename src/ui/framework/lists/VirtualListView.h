#pragma once

#include <vector>

#include "ui/framework/lists/AbstractListView.h"

namespace UI {

class IVirtualListLayout;

/// A long list: a small pool of items is moved along as it scrolls and given the data that come into view, so its cost
/// does not depend on its length. The layout beside it places the items. The pool must have two items more than can be
/// seen at once.
///
/// <VirtualColumn name="_trophies" item-size="64" spacing="6" pool-size="8">
/// <RowItem name="_itemTemplate" template="true" class="TrophyItem">...</RowItem>
/// </VirtualColumn>
class VirtualListView : public AbstractListView {
public:
    /// Raised with the new index; not after SetData, which selects none.
    engine::Event<int> SelectionChanged;

    void SetData(ListData data);

    int SelectedIndex() const override { return _selectedIndex; }
    void SetSelectedIndex(int index) override;
    void ScrollToSelection(bool immediate) override;

    /// The layout beside the list. A list that has none gets a horizontal one.
    IVirtualListLayout& Layout() const;
    /// Moves every item to where the scroll position needs it.
    void UpdateLayout();

    /// The item that shows the datum with this index; none while no item does.
    IListItem* FindItemWithDataIndex(int index) const;
    /// The index of the datum at a display index. The data repeat along the slots, so -1 gives the last.
    int ClampDataIndex(int displayIndex) const;

    void GoTo(const IListItem& item) override;
    bool ProcessInput() override;

    template <class V> static void Fields(V& v) {
        AbstractListView::Fields(v);
        v("pool-size", &VirtualListView::_poolSize);
        v("stops-at-ends", &VirtualListView::_isBlockScrollTrhought);
        v("select-index", &VirtualListView::SelectionChanged);
    }

protected:
    void OnEnable() override;

    IListItem* ShownSelection() const override { return FindItemWithDataIndex(_selectedIndex); }
    int StepFor(engine::MoveDirection direction) const override;
    void StepTo(int index) override;
    bool OwnsStick(engine::MoveDirection direction) const override;
    void OnItemClicked(const ListItemEventArgs& args) override;

private:
    void CreatePool();
    void Bind(IListItem& item, int dataIndex);
    /// Moves the selection for a scroll key. Returns whether the key is used up.
    bool StepByKey(int step);

    int _poolSize = 5;
    bool _isBlockScrollTrhought = false;

    std::vector<IListItem*> _items;  // the pool, which never shrinks
    int _itemsCount = 0;             // how many items of the pool are in use
    int _selectedIndex = -1;
};

}  // namespace UI
