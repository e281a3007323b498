#include "engine/ui/CanvasGroup.h"

#include "engine/ui/controls/Selectable.h"

namespace engine {

void CanvasGroup::SetInteractable(bool interactable) {
    if (std::exchange(_isInteractable, interactable) != interactable) TellControls();
}

bool CanvasGroup::AllowsInteraction(const SceneObject& object) {
    for (const SceneObject* above = &object; above; above = above->Parent()) {
        const CanvasGroup* group = above->Get<CanvasGroup>();
        if (group && group->IsEnabled() && !group->_isInteractable) return false;
    }
    return true;
}

void CanvasGroup::OnEnable() {
    UiComponent::OnEnable();
    if (!_isInteractable) TellControls();
}

void CanvasGroup::OnDisable() {
    UiComponent::OnDisable();
    if (!_isInteractable) TellControls();
}

void CanvasGroup::TellControls() const {
    for (Selectable* control : Object().GetAllInChildren<Selectable>()) control->RefreshState();
}

}  // namespace engine
