#pragma once

#include "engine/scene/Clock.h"
#include "engine/scene/Component.h"

namespace Tutorial {

/// Knows for how long the player has neither opened nor closed a window.
class UserActivityTracker : public engine::Component {
public:
    /// In real seconds.
    static double InactiveTime() { return engine::Time().Real() - _lastWindowEventTime; }

protected:
    void OnEnable() override;

private:
    static void Note() { _lastWindowEventTime = engine::Time().Real(); }

    static inline double _lastWindowEventTime = 0;
};

}  // namespace Tutorial
