#pragma once

#include "engine/scene/Component.h"

namespace UI {

/// The sign of a bad connection. It is in the scene "PUI"; the backend shows and hides its object.
class ConnectionIndicator : public engine::Component {
public:
    static inline engine::Ref<ConnectionIndicator> Instance;

protected:
    void OnCreate() override;
};

}  // namespace UI
