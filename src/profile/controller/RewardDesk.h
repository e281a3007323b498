#pragma once

#include <string_view>

#include "data/competition/LeagueResult.h"
#include "data/items/RewardData.h"
#include "data/profile/DailyBonusState.h"
#include "engine/scene/Routine.h"

class PlayerController;
struct AdvertisementOffer;

/// Credits what the player earns, and handles the levels that it brings. Each kind of reward notifies the screens in
/// its own order. A part of PlayerController, which describes the functions of the same names.
class RewardDesk {
public:
    explicit RewardDesk(PlayerController& controller) : _controller(controller) {}

    void AcceptReward(Data::RewardData reward, std::string_view reason);
    void AcceptLeagueReward(Data::LeagueReward reward);
    void AcceptAdsMultiplierReward(Data::RewardData reward);
    void AcceptDailyReward(Data::DailyRewardEntry dailyReward, std::int64_t timestamp);
    void AcceptRewardForAdsOffer(const AdvertisementOffer& offer);
    void AcceptFacebookLinkReward();

    void OnLevelChanged(std::int32_t oldLevel, std::int32_t newLevel);

private:
    void UpdateLevel();
    void Announce(const Data::RewardData& reward) const;
    void MarkUnlockedEquipment(std::int32_t oldLevel);

    PlayerController& _controller;
};
