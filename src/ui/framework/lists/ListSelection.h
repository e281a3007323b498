#pragma once

#include "ui/framework/lists/AbstractListView.h"

// Helpers for lists whose data are pointers, into the catalogue or to what several share.
namespace UI {

/// The selected pointer, or none.
template <class Pointer> Pointer SelectedIn(const AbstractListView& list) {
    const Pointer* selected = list.SelectedValue<Pointer>();
    return selected ? *selected : nullptr;
}

/// Selects the record and jumps to it. If it is not in the list, nothing is selected.
template <class Record> void SelectAndShow(AbstractListView& list, const Record* record) {
    int index = list.Data().Count() - 1;
    while (index >= 0 && list.Data()[index].As<const Record*>() != record) --index;
    list.SetSelectedIndex(index);
    list.ScrollToSelection(/*immediate*/ true);
}

}  // namespace UI
