/*
 * Finds the named actions in GameConfig's table and turns an action's keys into text, with the
 * wording chosen to suit the device.
 */
#include "data/catalogue/GameplayActionInfo.h"

#include "core/text/LocalizationManager.h"
#include "data/catalogue/GameConfig.h"
#include "engine/platform/Device.h"

namespace Data {

const GameplayActionInfo& GameplayActionInfo::Slice() {
    return *GameConfig::GetGameplayAction(GameplayActionId::Slice);
}

const GameplayActionInfo& GameplayActionInfo::PowerShot() {
    return *GameConfig::GetGameplayAction(GameplayActionId::PowerShot);
}

std::string GameplayActionInfo::LocalizedName() const {
    return LocalizationManager::Text(NameKey);
}

std::string GameplayActionInfo::LocalizedDescription() const {
    // Needs both a keyboard key and a device without touch; otherwise the common wording is used.
    const bool forKeyboard = !DescriptionKeyKeyboard.empty() && !engine::Device::Current().HasTouch();
    return LocalizationManager::Text(forKeyboard ? DescriptionKeyKeyboard : DescriptionKey);
}

}  // namespace Data
