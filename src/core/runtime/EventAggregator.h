#pragma once

#include <functional>
#include <string>

#include "engine/base/Event.h"

/// A hub for one state that is either on or off. Callbacks may come and go during a publish. Main thread only.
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
    /// Whether the user is typing a text, so that shortcuts can hold back.
    static inline BoolEventAggregator inputStatus;
};

using StringBoolEvent = engine::Event<const std::string&, bool>;
