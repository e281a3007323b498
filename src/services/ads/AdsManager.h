#pragma once

#include "backend/tasks/INetworkTask.h"
#include "data/items/AdvertisementOffer.h"
#include "data/items/RewardData.h"

/// How a video has changed the reward of a match.
struct AdsMatchReward {
    Data::RewardData OriginalReward;
    Data::RewardData FullReward;
    Data::RewardData AdditionalReward;  // the part that was added to the wallet
    float Modifier = 1;
};

/// Pays the player for watching videos: it shows them, tells the server and adds the reward to the wallet. If a video
/// is skipped, the task is cancelled. The caller must ask for the player's consent first, and show the result
/// (UI::AdsRewardWindow).
class AdsManager {
public:
    static constexpr bool IsConsentRequired = true;
    static constexpr float MinModifier = 1.5f, MaxModifier = 3;

    /// The result is the offer that was rewarded. If only some of the videos were watched, that is the first offer of
    /// the table.
    static Networking::NetworkTaskPtr<AdvertisementOffer> ShowAdsAsync(AdvertisementOffer offer);

    static Networking::NetworkTaskPtr<AdsMatchReward> ShowAdsForMultiplierAsync(Data::RewardData originalReward);
};
