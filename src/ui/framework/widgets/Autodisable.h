#pragma once

#include "engine/scene/SceneObject.h"

/// Deactivates its object after some time, unless that is cancelled.
class Autodisable : public engine::Component {
public:
    /// Waits for `delay` game seconds, in place of an earlier wait. Does nothing while the object is inactive.
    void DisableDelayed(float delay) {
        _pending.Stop();
        if (Object().IsActiveInHierarchy()) _pending = Start(DisableAfter(delay));
    }

    void CancelDisable() { _pending.Stop(); }

private:
    engine::Routine DisableAfter(float delay) {
        co_await engine::Seconds{delay};

        Object().SetActive(false);
    }

    engine::Handle _pending;
};
