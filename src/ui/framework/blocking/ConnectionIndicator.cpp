#include "ui/framework/blocking/ConnectionIndicator.h"

#include "engine/ui/files/LayoutClass.h"

namespace UI {

const engine::LayoutClass<ConnectionIndicator> connectionIndicatorClass{"ConnectionIndicator"};

void ConnectionIndicator::OnCreate() {
    Instance = this;
    Object().SetActive(false);
}

}  // namespace UI
