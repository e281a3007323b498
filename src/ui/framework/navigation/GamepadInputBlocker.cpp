#include "ui/framework/navigation/GamepadInputBlocker.h"

#include "engine/ui/files/LayoutClass.h"
#include "ui/framework/navigation/InputProcessors.h"

namespace UI {

const engine::LayoutClass<GamepadInputBlocker> gamepadInputBlockerClass{"GamepadInputBlocker"};

void GamepadInputBlocker::OnEnable() {
    InputProcessors::Current().Add(*this, _gamepadInputPriopity);
}

}  // namespace UI
