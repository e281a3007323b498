/*
 * Keeps the chosen items as bare pointers and passes each change on in a fixed order: first the
 * vector, then the item's OnSelected, then the list's event. Listeners therefore find the
 * selection already changed. Clearing and shortening go through Keep, which raises no event.
 */
#include "ui/framework/lists/ListViewSelection.h"

#include <algorithm>

#include "ui/framework/lists/ListView.h"

namespace UI {

int ListViewSelection::IndexOf(const IListItem& item) const {
    const auto found = std::ranges::find(_items, &item);
    return found == _items.end() ? -1 : static_cast<int>(found - _items.begin());
}

void ListViewSelection::SetSelectedItem(IListItem* item) {
    if (item == SelectedItem()) return;

    // Silent, so that going from A to B raises one event, with B, and not another for the loss of
    // A.
    ClearSelection();
    item ? Add(*item) : _view.SelectionChanged.Raise({nullptr});
}

void ListViewSelection::Insert(int position, IListItem& item) {
    _items.insert(_items.begin() + position, &item);
    item.OnSelected(true);
    _view.SelectionChanged.Raise({&item});
}

void ListViewSelection::Replace(int position, IListItem& item) {
    IListItem*& place = _items.at(position);
    if (place == &item) return;

    std::exchange(place, &item)->OnSelected(false);
    item.OnSelected(true);
    _view.SelectionChanged.Raise({&item});
}

bool ListViewSelection::Remove(const IListItem& item) {
    const int position = IndexOf(item);
    if (position >= 0) RemoveAt(position);
    return position >= 0;
}

void ListViewSelection::RemoveAt(int position) {
    IListItem& item = *_items.at(position);
    _items.erase(_items.begin() + position);
    item.OnSelected(false);
    _view.SelectionChanged.Raise({nullptr});
}

void ListViewSelection::Clear() {
    ClearSelection();
    _view.SelectionChanged.Raise({nullptr});
}

void ListViewSelection::Keep(int count) {
    while (Count() > count) {
        // The latest choice goes first, and is out of the vector before it is told.
        IListItem* item = _items.back();
        _items.pop_back();
        item->OnSelected(false);
    }
}

}  // namespace UI
