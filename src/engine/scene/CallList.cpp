#include "engine/scene/CallList.h"

#include <algorithm>

namespace engine {

void CallList::Enter(Component& component) {
    if (!(component._ticks & _tick)) return;

    const Component::CallKey key = component._callKey;
    const bool sitsOut = _isInPass && key.Order <= _entries[_cursor].Key.Order;
    const std::size_t index = std::ranges::upper_bound(_entries, key, {}, &Entry::Key) - _entries.begin();
    const bool isBehindCursor = _isInPass && index <= _cursor;
    _entries.insert(_entries.begin() + index, {key, &component, sitsOut && !isBehindCursor});
    if (isBehindCursor) ++_cursor;
}

void CallList::Leave(Component& component) {
    for (Entry& entry : std::ranges::equal_range(_entries, component._callKey, {}, &Entry::Key)) entry.Target = nullptr;
    _hasGaps = true;
}

void CallList::CallAll() {
    _isInPass = true;
    for (_cursor = 0; _cursor < _entries.size(); ++_cursor) {
        Entry& entry = _entries[_cursor];
        Component* const component = entry.Target;
        if (!component || std::exchange(entry.SitsOutThisPass, false)) continue;

        component->RunTick(_tick);
        if (!(component->_ticks & _tick)) Leave(*component);
    }
    _isInPass = false;
    if (std::exchange(_hasGaps, false)) std::erase_if(_entries, [](const Entry& entry) { return !entry.Target; });
}

}  // namespace engine
