/*
 * Fills a new full profile from a list entry's five fields, then runs the shared post-processing
 * over it before handing it out.
 */
#include "data/profile/ShortPlayerData.h"

#include "data/profile/PlayerData.h"
#include "data/rules/PostProcessing.h"

std::shared_ptr<PlayerData> Data::ShortPlayerData::ToPlayerData() const {
    auto player = std::make_shared<PlayerData>();
    player->ID = Id;
    player->FacebookId = FacebookId;
    player->Name = Name;
    player->EloRating = EloRating;
    player->PlayerCharacterParams.CharacterID = CharacterId;
    PlayerDataUtility::PostProcessPlayerData(*player);
    return player;
}
