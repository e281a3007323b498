/*
 * Looks up the coach's name anew on each call.
 */
#include "data/catalogue/CoachInfo.h"

#include "core/text/LocalizationManager.h"

std::string Data::CoachInfo::LocalizedName() const {
    return LocalizationManager::Text(NameKey);
}
