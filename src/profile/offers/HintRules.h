#pragma once

#include <memory>

#include "profile/offers/IHintRule.h"

namespace Hints {

/// The rules that other parts of the game use by name. They are the same objects as in the driver's list, and are made
/// anew at every login.
struct HintRules {
    static inline std::shared_ptr<IHintRule> EnableCloudStorage, LinkFacebook, PremiumMembership, PlayQuickMatch,
        RateApp, CustomMatchDuration, PlayLeagueMatch, PlayTrainingMatch, BestPremiumRacketDiscount,
        BestPremiumShoesDiscount, SecondPremiumRacketDiscount, SecondPremiumShoesDiscount, UnlimtedGameplay,
        PlayChallenge, JoinClan, FreeCoins, FollowFacebook, ElitePack1, ElitePack2, ExpandClan;

    static void CreateRules();
};

}  // namespace Hints
