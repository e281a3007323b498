#pragma once

#include <vector>

#include "ui/framework/lists/AbstractListView.h"

namespace UI {

class IVirtualListLayout;

/// A long list: a small pool of items is moved along as it scrolls and given the data that come into view, so its cost
/// does not depend on its length. The layout beside it knows where they go. The pool must be larger by two than what
/// can be seen at once.
///
///     <VirtualColumn name="_trophies" item-size="64" spacing="6" pool-size="8">
///       <RowItem name="_itemTemplate" template="true" class="TrophyItem">...</RowItem>
///     </VirtualColumn>
class VirtualListView : public AbstractListView {
public:
    /// With the new index; not after SetData, which selects none.
    engine::Event<int> SelectionChanged;

    void SetData(ListData data);

    int SelectedIndex() const override { return _selectedIndex; }
    void SetSelectedIndex(int index) override;
    void ScrollToSelection(bool immediate) override;

    /// A horizontal one is added to a list that has none.
    IVirtualListLayout& Layout() const;
    /// Puts every item where the scroll position wants it.
    void UpdateLayout();

    /// None while no item shows that datum.
    IListItem* FindItemWithDataIndex(int index) const;
    /// The data repeat along the slots: -1 shows the last.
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
    /// Whether the key counts as taken.
    bool StepByKey(int step);

    int _poolSize = 5;
    bool _isBlockScrollTrhought = false;

    std::vector<IListItem*> _items;  // the pool never shrinks
    int _itemsCount = 0;             // of them in use
    int _selectedIndex = -1;
};

}  // namespace UI
