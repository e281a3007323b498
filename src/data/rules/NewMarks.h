#pragma once

#include "data/catalogue/GameConfig.h"
#include "data/profile/PlayerData.h"

/// The "new" badges of the shop and the player window. Every RemoveNewMark tells whether there was a mark.
namespace PlayerDataUtility {

void MarkAsNew(PlayerData& playerData, const Data::RacketInfo& racket);
bool IsMarkedAsNew(const PlayerData& playerData, const Data::RacketInfo& racket);
bool RemoveNewMark(PlayerData& playerData, const Data::RacketInfo& racket);

void MarkAsNew(PlayerData& playerData, const Data::EquipmentItemData& clothes);
bool IsMarkedAsNew(const PlayerData& playerData, const Data::EquipmentItemData& clothes);
bool RemoveNewMark(PlayerData& playerData, const Data::EquipmentItemData& clothes);

void MarkAsNew(PlayerData& playerData, const Data::ProductInfo& product);
bool IsMarkedAsNew(const PlayerData& playerData, const Data::ProductInfo& product);
bool RemoveNewMark(PlayerData& playerData, const Data::ProductInfo& product);

// Offers are marked when they are registered, which also asks for the save.
void MarkAsNew(PlayerData& playerData, const Data::DiscountInfo& discount);
bool IsMarkedAsNew(const PlayerData& playerData, const Data::DiscountInfo& discount);
bool RemoveNewMark(PlayerData& playerData, const Data::DiscountInfo& discount);
bool IsMarkedAsNew(const PlayerData& playerData, const Data::IAPDiscountInfo& discount);
bool RemoveNewMark(PlayerData& playerData, const Data::IAPDiscountInfo& discount);
bool IsMarkedAsNew(const PlayerData& playerData, const Data::IAPPriceInfo& price);
bool RemoveNewMark(PlayerData& playerData, const Data::IAPPriceInfo& price);

// Trophies are new until they have been seen.
bool IsMarkedAsNew(const PlayerData& playerData, const LeagueCupData& cup);
bool RemoveNewMark(PlayerData& playerData, const LeagueCupData& cup);
bool IsMarkedAsNew(const PlayerData& playerData, const TournamentTrophyData& trophy);
bool RemoveNewMark(PlayerData& playerData, const TournamentTrophyData& trophy);

// Take the marks off items, and off their discounts, that are no better than what the player owns.
bool RemoveIrrelevantNewMarksForRackets(PlayerData& playerData);
bool RemoveIrrelevantNewMarksForClothes(PlayerData& playerData);
bool RemoveAllIrrelevantNewMarks(PlayerData& playerData);

}  // namespace PlayerDataUtility
