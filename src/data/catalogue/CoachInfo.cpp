#include "data/catalogue/CoachInfo.h"

#include "ui/framework/LocalizationManager.h"

std::string Data::CoachInfo::LocalizedName() const {
    return LocalizationManager::Text(NameKey);
}
