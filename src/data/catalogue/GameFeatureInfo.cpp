/*
 * Turns a feature's keys into text anew at each call, and takes the tournament feature from the
 * stored catalogue, loading that if need be.
 */
#include "data/catalogue/GameFeatureInfo.h"

#include "core/text/LocalizationManager.h"
#include "data/catalogue/GameDataStorage.h"

namespace Data {

std::string GameFeatureInfo::LocalizedName() const {
    return LocalizationManager::Text(NameKey);
}

std::string GameFeatureInfo::LocalizedDescription() const {
    return LocalizationManager::Text(DescriptionKey);
}

const GameFeatureInfo& GameFeatures::JoinTournament() {
    return GameDataStorage::GameData().JoinTournament;
}

}  // namespace Data
