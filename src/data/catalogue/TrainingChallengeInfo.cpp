#include "data/catalogue/TrainingChallengeInfo.h"

#include "ui/framework/LocalizationManager.h"

std::string Data::TrainingChallengeInfo::LocalizedName() const {
    return LocalizationManager::Text(NameKey, KeyboardNameKey, GamepadNameKey);
}
