#pragma once

#include "engine/ui/UiComponent.h"

namespace engine {

/// Fades, locks or deafens its object and everything below it.
class CanvasGroup : public UiComponent {
public:
    /// Multiplies downwards. What is invisible can still be hit.
    float Opacity = 1;
    bool TakesPointer = true;

    bool IsInteractable() const { return _isInteractable; }
    void SetInteractable(bool interactable);

    /// No enabled group on or above the object forbids it.
    static bool AllowsInteraction(const SceneObject& object);

    template <class V> static void Fields(V& v) {
        v("opacity", &CanvasGroup::Opacity);
        v("takes-pointer", &CanvasGroup::TakesPointer);
        v("interactable", &CanvasGroup::SetInteractable);
    }

protected:
    void OnEnable() override;
    void OnDisable() override;

private:
    void TellControls() const;

    bool _isInteractable = true;
};

}  // namespace engine
