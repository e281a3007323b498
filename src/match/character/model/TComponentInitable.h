#pragma once

#include "engine/scene/Component.h"

/// A component that works only after its character has initialized it: otherwise it switches itself off before its
/// first step or frame.
class TComponentInitable : public engine::Component {
protected:
    /// Whoever overrides this calls it.
    void OnStart() override {
        if (!_isInited) SetEnabled(false);
    }

    bool _isInited = false;
};
