#pragma once

#include "ui/framework/lists/AbstractListView.h"

// For lists whose data are pointers, into the catalogue or to what several share.
namespace UI {

/// None without a selection.
template <class Pointer> Pointer SelectedIn(const AbstractListView& list) {
    const Pointer* selected = list.SelectedValue<Pointer>();
    return selected ? *selected : nullptr;
}

/// Selects the record and jumps to it. One that is not listed leaves the list without a selection.
template <class Record> void SelectAndShow(AbstractListView& list, const Record* record) {
    int index = list.Data().Count() - 1;
    while (index >= 0 && list.Data()[index].As<const Record*>() != record) --index;
    list.SetSelectedIndex(index);
    list.ScrollToSelection(/*immediate*/ true);
}

}  // namespace UI
