#include "profile/controller/DeveloperOperations.h"

#include "core/util/TimeUtility.h"
#include "data/catalogue/GameConfig.h"
#include "data/rules/Levels.h"
#include "profile/controller/PlayerController.h"

namespace {
constexpr std::int64_t LongerThanADailyWait = 21 * TimeUtility::HourLength;
}

void DeveloperOperations::DebugSetAvailableSkillPoints(std::int32_t value) {
    PlayerData& profile = *_controller.PlayerData;
    const std::int32_t oldLevel = _controller.PlayerLevel();
    profile.Currency.SkillPoints = value;
    const std::int32_t earned = PlayerDataUtility::GetTotalSkillPoints(profile);
    profile.Currency.Stats = {.SkillPointsSpent = earned - value, .SkillPointsEarned = earned};
    profile.RecalculateLevel();

    _controller.OnAvailableSkillPointsChanged(value);
    _controller.OnLevelChanged(oldLevel, _controller.PlayerLevel());
    _controller.SavePlayerData();
}

void DeveloperOperations::DebugSetCoins(std::int32_t value) {
    _controller.PlayerData->Currency.GoldCoins = value;
    _controller.OnGoldCoinsCountChanged();
    _controller.SavePlayerData();
}

void DeveloperOperations::DebugSetPremiumCoins(std::int32_t value) {
    _controller.PlayerData->Currency.PremiumCoins = value;
    _controller.OnPremiumCoinsCountChanged();
    _controller.SavePlayerData();
}

void DeveloperOperations::DebugSetEnergy(std::int32_t energy) {
    Data::PlayerCurrency& wallet = _controller.PlayerData->Currency;
    wallet.Energy = energy;
    wallet.NextEnergyRestoreTime =
        energy < wallet.MaxEnergy ? _controller.ServerTime() + GameConfig::EnergyRestorationTime : -1;
    _controller.SavePlayerData();
}

void DeveloperOperations::DebugSetQuickMatchEnergy(std::int32_t value) {
    Data::PlayerCurrency& wallet = _controller.PlayerData->Currency;
    wallet.QuickMatchEnergy = value;
    if (value > 0) wallet.NextQuickMatchEnergyRestoreTime = 0;
    _controller.SavePlayerData();
}

void DeveloperOperations::DebugSetUnlimitedGameplay(std::int64_t expirationTimestamp) {
    _controller.PlayerData->Currency.UnlimitedGameplayEndTime = expirationTimestamp;
    _controller.SavePlayerData();
}

void DeveloperOperations::DebugSetLeagueLevel(std::int32_t value) {
    if (std::exchange(_controller.PlayerData->LeagueLevel, value) != value) _controller.SavePlayerData();
}

void DeveloperOperations::DebugSetLocation(const Data::LocationInfo& locationInfo) {
    _controller.PlayerData->PlayerClubParams.ClubType = locationInfo.Type;
    _controller.SavePlayerData();
}

void DeveloperOperations::DebugSetCoachHired(bool /*isHired*/, const Data::CoachInfo& coach) {
    if (coach.HireCost.IsFree()) return;

    std::erase(_controller.PlayerData->Inventory.HiredCoaches, coach.Id);
    _controller.SavePlayerData();
}

void DeveloperOperations::DebugClearInventory() {
    PlayerData& profile = *_controller.PlayerData;
    profile.PlayerCharacterParams.Racquet = GameConfig::DefaultRacketId;
    profile.PlayerCharacterParams.Shoes = _controller.CharacterSkin().DefaultShoes;
    profile.Inventory.Rackets.clear();
    profile.Inventory.Clothes.clear();
    _controller.SavePlayerData();
}

void DeveloperOperations::DebugResetTournamentCooldowns() {
    _controller.PlayerData->Currency.NextTournamentTimes.clear();
    _controller.PlayerData->Statistics.CompletedScheduledTournaments.clear();
    _controller.SavePlayerData();
}

void DeveloperOperations::DebugRequestDailyReward() {
    _controller.PlayerData->Currency.DailyBonus.DebugNextTimestamp = _controller.ServerTime() - LongerThanADailyWait;
}

void DeveloperOperations::DebugReceiveDailyReward(std::int64_t delay) {
    const std::int64_t now = _controller.ServerTime();
    Data::DailyBonusState& bonus = _controller.PlayerData->Currency.DailyBonus;
    bonus.LastTimestamp = now - LongerThanADailyWait;
    bonus.NextTimestamp = now + delay;
    bonus.ExpireTimestamp = bonus.NextTimestamp + GameConfig::DailyBonusAvailabilityTime;
    _controller.SavePlayerData();
}

void DeveloperOperations::DebugSetLastDailyRewardLevel(std::int32_t lastDailyRewardLevel) {
    _controller.PlayerData->Currency.DailyBonus.LastNumber = lastDailyRewardLevel;
    _controller.SavePlayerData();
}
