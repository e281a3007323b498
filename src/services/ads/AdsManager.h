#pragma once

#include "backend/tasks/INetworkTask.h"
#include "data/items/AdvertisementOffer.h"
#include "data/items/RewardData.h"

/// What a video has made of the reward of a match.
struct AdsMatchReward {
    Data::RewardData OriginalReward;
    Data::RewardData FullReward;
    Data::RewardData AdditionalReward;  // what was credited
    float Modifier = 1;
};

/// Pays the player for videos: it shows them, tells the server and credits the reward. A skipped video cancels its
/// task. The caller asks for the player's consent first, and shows the outcome (UI::AdsRewardWindow).
class AdsManager {
public:
    static constexpr bool IsConsentRequired = true;
    static constexpr float MinModifier = 1.5f, MaxModifier = 3;

    /// The result is the offer that was credited: the first of the table, when only some of the videos were watched.
    static Networking::NetworkTaskPtr<AdvertisementOffer> ShowAdsAsync(AdvertisementOffer offer);

    static Networking::NetworkTaskPtr<AdsMatchReward> ShowAdsForMultiplierAsync(Data::RewardData originalReward);
};
