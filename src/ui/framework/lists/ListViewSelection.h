#pragma once

#include <vector>

namespace UI {

class IListItem;
class ListView;

/// The selected items of a ListView, in the order in which they were chosen; the first counts as the list's selected
/// item. Every change tells the items and raises the list's SelectionChanged, unless it says otherwise.
class ListViewSelection {
public:
    explicit ListViewSelection(ListView& view) : _view(view) {}

    int Count() const { return static_cast<int>(_items.size()); }
    IListItem& operator[](int position) const { return *_items.at(position); }
    auto begin() const { return _items.begin(); }
    auto end() const { return _items.end(); }
    /// The item's place in this selection; -1 for an item that is not selected.
    int IndexOf(const IListItem& item) const;
    bool Contains(const IListItem& item) const { return IndexOf(item) >= 0; }

    IListItem* SelectedItem() const { return _items.empty() ? nullptr : _items.front(); }
    /// Selects only this item, or none at all. Does nothing if the item is already the selected one.
    void SetSelectedItem(IListItem* item);

    void Add(IListItem& item) { Insert(Count(), item); }
    void Insert(int position, IListItem& item);
    void Replace(int position, IListItem& item);
    /// Returns false for an item that was not selected.
    bool Remove(const IListItem& item);
    void RemoveAt(int position);
    void Clear();

    // These two tell the items, but do not raise the list's event.
    void ClearSelection() { Keep(0); }
    /// Keeps only the first selected item.
    void ToSingleSelection() { Keep(1); }

private:
    void Keep(int count);

    ListView& _view;
    std::vector<IListItem*> _items;  // valid until the list's next SetData
};

}  // namespace UI
