#include "engine/ui/UiComponent.h"

#include "engine/ui/RectTransform.h"

namespace engine {

RectTransform& UiComponent::Rectangle() const {
    if (!_rectangle) _rectangle = &Object().GetOrAdd<RectTransform>();
    return *_rectangle;
}

void UiComponent::OnEnable() {
    Rectangle().OnComponentsChanged();
}

void UiComponent::OnDisable() {
    Rectangle().OnComponentsChanged();
}

}  // namespace engine
