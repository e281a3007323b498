#include "profile/offers/HintRules.h"

#include "profile/offers/ItemDiscounts.h"
#include "profile/offers/OfferRules.h"
#include "profile/offers/StepHints.h"

void Hints::HintRules::CreateRules() {
    EnableCloudStorage = std::make_shared<Hints::EnableCloudStorage>();
    LinkFacebook = std::make_shared<Hints::LinkFacebook>();
    PremiumMembership = std::make_shared<Hints::PremiumMembership>();
    PlayQuickMatch = std::make_shared<Hints::PlayQuickMatch>();
    RateApp = std::make_shared<Hints::RateApp>();
    CustomMatchDuration = std::make_shared<Hints::CustomMatchDurationHintRule>();
    PlayLeagueMatch = std::make_shared<Hints::PlayLeagueMatch>();
    PlayTrainingMatch = std::make_shared<Hints::PlayTrainingMatch>();
    BestPremiumRacketDiscount = std::make_shared<Hints::BestPremiumRacketDiscount>();
    BestPremiumShoesDiscount = std::make_shared<Hints::BestPremiumShoesDiscount>();
    SecondPremiumRacketDiscount = std::make_shared<Hints::SecondPremiumRacketDiscount>();
    SecondPremiumShoesDiscount = std::make_shared<Hints::SecondPremiumShoesDiscount>();
    UnlimtedGameplay = std::make_shared<Hints::UnlimitedGameplay>();
    PlayChallenge = std::make_shared<Hints::PlayChallenge>();
    JoinClan = std::make_shared<Hints::JoinClan>();
    FreeCoins = std::make_shared<Hints::FreeCoins>();
    FollowFacebook = std::make_shared<Hints::FollowFacebook>();
    ElitePack1 = std::make_shared<Hints::ElitePack1>();
    ElitePack2 = std::make_shared<Hints::ElitePack2>();
    ExpandClan = std::make_shared<Hints::ExpandClan>();
}
