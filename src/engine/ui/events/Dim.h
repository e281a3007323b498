#pragma once

#include "engine/ui/UiComponent.h"

namespace engine {

/// Stands beside the veil of a dialog. The veil's graphic stops the pointer; this keeps keys and gamepad from every
/// control that is drawn below it.
class Dim : public UiComponent {
public:
    static bool IsAnyShown();

    /// False for an object outside every canvas.
    static bool Covers(const SceneObject& object);

protected:
    void OnEnable() override;
    void OnDisable() override;
};

}  // namespace engine
