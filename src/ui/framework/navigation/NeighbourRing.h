#pragma once

#include <vector>

#include "engine/ui/controls/Selectable.h"

namespace UI {

/// Makes a row of controls each other's left and right neighbours, round its ends too.
template <class Control> void LinkInRing(const std::vector<engine::Ref<Control>>& row) {
    for (std::size_t place = 0; place < row.size(); ++place) {
        Control& left = *row[place];
        Control& right = *row[(place + 1) % row.size()];
        left.Navigation = engine::NavigationMode::Explicit;
        left.NeighbourRight = &right;
        right.NeighbourLeft = &left;
    }
}

}  // namespace UI
