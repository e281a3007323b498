#pragma once

#include "engine/base/Event.h"

namespace UI::Controls {

/// A control that tells when it shows another state, for the effects that follow it.
class ICustomSelectable {
public:
    engine::Event<> StateChanged;

    virtual bool Interactable() const = 0;

    virtual ~ICustomSelectable() = default;
};

}  // namespace UI::Controls
