#include "data/catalogue/TrainingChallengeInfo.h"

#include "core/text/LocalizationManager.h"

std::string Data::TrainingChallengeInfo::LocalizedName() const {
    return LocalizationManager::Text(NameKey, KeyboardNameKey, GamepadNameKey);
}
