#pragma once

#include "engine/scene/Component.h"

namespace engine {
class Gizmos;
}

/// Shows the last swipe among the gizmos, and where it would lead.
class SwipeInputTest : public engine::Component {
public:
    static constexpr float ExtensionLength = 50;  // metres

protected:
    void OnEnable() override;

private:
    static void Draw(engine::Gizmos& gizmos);
};
