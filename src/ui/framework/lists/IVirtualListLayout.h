#pragma once

#include "engine/ui/Axis.h"

namespace engine {
class RectTransform;
}

namespace UI {

/// What a VirtualListView asks of the layout beside it.
class IVirtualListLayout {
public:
    /// Places the pool's item number `slot`, and returns the display index that the item shows now.
    virtual int UpdateItemPosition(engine::RectTransform& item, int slot) = 0;
    /// Called for new data, of which `itemsCount` are shown at a time. The list goes back to its start.
    virtual void Init(int dataCount, int itemsCount) = 0;
    /// Scrolls there; with a time of 0 the list jumps, at the end of the frame.
    virtual void ScrollToItem(int displayIndex, float time) = 0;
    virtual bool IsInView(int displayIndex) const = 0;
    virtual engine::Axis Direction() const = 0;

    virtual ~IVirtualListLayout() = default;
};

}  // namespace UI
