#include "ui/menus/help/ControlsTable.h"

#include "core/session/Grid.h"
#include "core/text/LocalizationManager.h"
#include "data/catalogue/GameConfig.h"
#include "engine/input/Input.h"
#include "engine/ui/events/EventSystem.h"
#include "engine/ui/files/LayoutClass.h"
#include "engine/ui/files/StyleSheet.h"
#include "profile/controller/PlayerController.h"

namespace UI::Help {
namespace {

const engine::LayoutClass<DeviceColumn> deviceColumnClass{"DeviceColumn"};
const engine::LayoutClass<LearnedControl> learnedControlClass{"LearnedControl"};

HandDevice DeviceInHand() {
    if (engine::Input::IsGamepadActive()) return HandDevice::Gamepad;
    return engine::EventSystem::Current().IsLedByKeys() ? HandDevice::Keyboard : HandDevice::Mouse;
}

}  // namespace

bool DeviceColumn::IsInHand() const {
    return _device == DeviceInHand();
}

void DeviceColumn::OnEnable() {
    Object().Get<engine::Text>()->SetColor(engine::StyleSheet::Colors(IsInHand() ? "white" : "pale"));
}

void LearnedControl::OnEnable() {
    const auto action = std::ranges::find(GameConfig::GameplayActions(), _action, &Data::GameplayActionInfo::Id);
    const Data::Requirements& needed = action->UnlockRequirements;
    const bool isLearned = !Grid::PLC || !Grid::PLC->PlayerData || needed.Check(*Grid::PLC->PlayerData);
    _gestures->SetActive(isLearned);
    _fromLevel->Object().SetActive(!isLearned);
    _fromLevel->Set(LocalizationManager::Format("player.equipment.fromlevel", needed.PlayerLevel));
}

}  // namespace UI::Help
