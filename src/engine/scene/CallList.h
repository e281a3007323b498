#pragma once

#include <cstddef>
#include <vector>

#include "engine/scene/Component.h"

namespace engine {

/// The enabled components that one of OnStep, OnFrame and OnLateFrame goes to, in calling order.
///
/// The list is live: who enters during a pass is still called in it when its order number lies ahead.
class CallList {
public:
    explicit CallList(Component::Tick tick) : _tick(tick) {}

    void Enter(Component& component);
    void Leave(Component& component);
    void CallAll();

private:
    struct Entry {
        Component::CallKey Key;
        Component* Target;  // none once it has left; such entries go after the next pass
        bool SitsOutThisPass;
    };

    Component::Tick _tick;
    std::vector<Entry> _entries;
    std::size_t _cursor = 0;
    bool _isInPass = false;
    bool _hasGaps = false;
};

}  // namespace engine
