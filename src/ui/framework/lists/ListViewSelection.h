#pragma once

#include <vector>

namespace UI {

class IListItem;
class ListView;

/// What is selected in a ListView, in the order in which it was chosen; the first counts as the list's selected item.
/// Every change tells the items and raises the list's SelectionChanged, unless it says otherwise.
class ListViewSelection {
public:
    explicit ListViewSelection(ListView& view) : _view(view) {}

    int Count() const { return static_cast<int>(_items.size()); }
    IListItem& operator[](int position) const { return *_items.at(position); }
    auto begin() const { return _items.begin(); }
    auto end() const { return _items.end(); }
    /// -1 for an item that is not selected.
    int IndexOf(const IListItem& item) const;
    bool Contains(const IListItem& item) const { return IndexOf(item) >= 0; }

    IListItem* SelectedItem() const { return _items.empty() ? nullptr : _items.front(); }
    /// Selects it alone, or nothing. The selected item changes nothing.
    void SetSelectedItem(IListItem* item);

    void Add(IListItem& item) { Insert(Count(), item); }
    void Insert(int position, IListItem& item);
    void Replace(int position, IListItem& item);
    /// False for an item that is not selected.
    bool Remove(const IListItem& item);
    void RemoveAt(int position);
    void Clear();

    // These two tell only the items.
    void ClearSelection() { Keep(0); }
    /// Keeps the first.
    void ToSingleSelection() { Keep(1); }

private:
    void Keep(int count);

    ListView& _view;
    std::vector<IListItem*> _items;  // they live until the list's next SetData
};

}  // namespace UI
