#include "profile/offers/HintDriver.h"

#include "match/referee/JudgeEventArgs.h"
#include "profile/controller/PlayerController.h"
#include "profile/notifications/NotificationManager.h"
#include "profile/notifications/Notifications.h"
#include "profile/offers/HintRules.h"
#include "profile/offers/NonBuyingUsersDiscount.h"
#include "profile/offers/OfferRules.h"
#include "profile/offers/StepHints.h"
#include "tutorial/TutorialManager.h"

namespace Hints {

namespace {
constexpr std::int32_t LeagueMatchesBeforeChallenge = 2;
}

void HintDriver::CreateOfferRules() {
    HintRules::CreateRules();
    _rules = {HintRules::EnableCloudStorage,
              std::make_shared<AdvancedRateApp>(),
              HintRules::PlayTrainingMatch,
              HintRules::PlayLeagueMatch,
              HintRules::PlayChallenge,
              std::make_shared<UpgradeSkills>(),
              HintRules::LinkFacebook,
              HintRules::UnlimtedGameplay,
              HintRules::PlayQuickMatch,
              HintRules::JoinClan,
              HintRules::FreeCoins,
              std::make_shared<PurchaseRacket>(),
              HintRules::PremiumMembership,
              HintRules::CustomMatchDuration,
              std::make_shared<PurchaseShoes>(),
              std::make_shared<PlayMirrorTraining>(),
              HintRules::RateApp,
              HintRules::BestPremiumRacketDiscount,
              HintRules::BestPremiumShoesDiscount,
              HintRules::SecondPremiumRacketDiscount,
              HintRules::SecondPremiumShoesDiscount,
              HintRules::FollowFacebook,
              HintRules::ElitePack1,
              HintRules::ElitePack2,
              HintRules::ExpandClan};

    PlayerData& profile = *_player.PlayerData;
    for (std::int32_t place = 0; place < std::ssize(_rules); ++place) {
        if (_rules[place]->GetPriority(profile) == -1) _rules[place]->UpdatePriority(profile, place);
    }
    std::ranges::stable_sort(_rules, {}, [&](const auto& rule) { return rule->GetPriority(profile); });
    StorePriorities();
}

void HintDriver::CheckHintsAndOffers(const MatchEndEventArgs* args) {
    if (MustKeepQuiet() || NonBuyingUsersDiscount::TryOfferDiscount(args)) return;

    if (const auto* tournament = _player.CheckTournamentAnnouncements(_player.ServerTime())) {
        NotificationManager::AddCustomNotificaton(
            std::make_shared<Data::Notifications::TournamentAnnouncementNotification>(tournament), /*riseEvent*/ false);
        return;
    }

    PlayerData& profile = *_player.PlayerData;
    const std::int32_t leagueMatches = profile.Statistics.LeagueMatchesPlayed;
    if (leagueMatches == LeagueMatchesBeforeChallenge && HintRules::PlayChallenge->Check(profile, args)) {
        ExecuteRuleAndUpdatePriorities(HintRules::PlayChallenge);
        return;
    }

    const auto due = std::ranges::find_if(_rules, [&](const auto& rule) { return rule->Check(profile, args); });
    if (due != _rules.end()) {
        ExecuteRuleAndUpdatePriorities(*due);
    } else if (args && leagueMatches <= PlayLeagueMatch::BeginnerMatches && args->MatchType() != MatchTypes::League) {
        // A beginner is led back to the league. The rule keeps its place in the list.
        HintRules::PlayLeagueMatch->Execute(profile);
        _player.SaveHintsData();
    }
}

bool HintDriver::MustKeepQuiet() const {
    return _player.IsAgentResultAvailable() || _player.IsDailyRewardAwailable() || _player.LastRewardData ||
           _player.IsSpecialBotAccount() || _player.IsRtBotAccount() || !TutorialManager::IsTutorialComplete;
}

void HintDriver::ExecuteRuleAndUpdatePriorities(std::shared_ptr<IHintRule> rule) {
    std::erase(_rules, rule);
    _rules.push_back(rule);
    rule->Execute(*_player.PlayerData);
    StorePriorities();
}

void HintDriver::StorePriorities() {
    for (std::int32_t place = 0; place < std::ssize(_rules); ++place)
        _rules[place]->UpdatePriority(*_player.PlayerData, place);
    _player.SaveHintsData();
}

}  // namespace Hints
