#pragma once

#include "engine/scene/SceneObject.h"

/// Deactivates its object after a while, unless that is called off.
class Autodisable : public engine::Component {
public:
    /// Game seconds, in place of the wait that runs. An inactive object does not wait.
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
