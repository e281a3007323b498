#pragma once

#include <functional>
#include <string>

#include "engine/base/Event.h"

/// Tells its listeners about one state that is either on or off. A listener may subscribe or leave while it is called.
/// For the main thread only.
class BoolEventAggregator {
public:
    engine::Connection Subscribe(std::function<void(bool)> callback) {
        return callback ? _callbacks.Connect(std::move(callback)) : engine::Connection();
    }
    void Del(engine::Connection& subscription) { subscription.Disconnect(); }

    void Publish(bool value) const { _callbacks.Raise(value); }

private:
    engine::Event<bool> _callbacks;
};

struct EventAggregator {
    /// Whether the player is typing a text. Then keys must not work as shortcuts.
    static inline BoolEventAggregator inputStatus;
};

using StringBoolEvent = engine::Event<const std::string&, bool>;
