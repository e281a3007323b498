#pragma once

#include "profile/notifications/Notification.h"
#include "profile/offers/AbstractHintRule.h"

// Rules that add a notification. Their three thresholds are: the matches and the league matches before the first time,
// and the matches between two times.
namespace Hints {

/// It never fires by itself; only developers start it.
struct EnableCloudStorage : AbstractHintRule {
    EnableCloudStorage() : AbstractHintRule("Cloud", {20, 0, 50}) {}
    bool DoCheck(const PlayerData&, const MatchEndEventArgs*) override { return false; }
    void DoExecute(PlayerData& profile) override;
};

/// Fires after a win near the end of a league.
struct AdvancedRateApp : AbstractHintRule {
    AdvancedRateApp() : AbstractHintRule("AdvancedRate", {100, 0, 50}) {}
    bool DoCheck(const PlayerData& profile, const MatchEndEventArgs* match) override;
    void DoExecute(PlayerData& profile) override;
};

struct RateApp : AbstractHintRule {
    RateApp() : AbstractHintRule("RateApp", {20, 1, 20}) {}
    bool DoCheck(const PlayerData& profile, const MatchEndEventArgs* match) override;
    void DoExecute(PlayerData& profile) override;
};

struct FollowFacebook : AbstractHintRule {
    FollowFacebook() : AbstractHintRule("FollowFB", {0, 20, 50}) {}
    bool DoCheck(const PlayerData& profile, const MatchEndEventArgs* match) override;
    void DoExecute(PlayerData& profile) override;
};

/// Offers a product of the store. Each of these offers comes at most once a day, and a few matches after any other.
class PaidOffer : public AbstractHintRule {
protected:
    using AbstractHintRule::AbstractHintRule;

    static bool IsDue(const PlayerData& profile, Time ownTime);
    static void Offer(PlayerData& profile, Time ownTime, NotificationPtr offer);
};

/// Fires when the player has no energy left.
struct UnlimitedGameplay : PaidOffer {
    UnlimitedGameplay() : PaidOffer("UnlimGameplay", {3, 1, 15}) {}
    bool DoCheck(const PlayerData& profile, const MatchEndEventArgs* match) override;
    void DoExecute(PlayerData& profile) override;
};

struct PremiumMembership : PaidOffer {
    PremiumMembership() : PaidOffer("premium_membership", {6, 1, 15}) {}
    bool DoCheck(const PlayerData& profile, const MatchEndEventArgs* match) override;
    void DoExecute(PlayerData& profile) override;
};

/// Delays the other two offers, but is not delayed by them.
struct CustomMatchDurationHintRule : PaidOffer {
    CustomMatchDurationHintRule() : PaidOffer("custom_match_duration", {7, 1, 20}) {}
    bool DoCheck(const PlayerData& profile, const MatchEndEventArgs* match) override;
    void DoExecute(PlayerData& profile) override;
};

/// Offers a pack of rackets and shoes for one day. Both packs share one counter.
class ElitePack : public AbstractHintRule {
protected:
    ElitePack(std::string id, std::string_view productId, std::int32_t firstShowCount, std::int32_t lastShowCount)
        : AbstractHintRule(std::move(id), {}),
          _productId(productId),
          _firstShowCount(firstShowCount),
          _lastShowCount(lastShowCount) {}

private:
    bool DoCheck(const PlayerData& profile, const MatchEndEventArgs* match) override;
    void DoExecute(PlayerData& profile) override;

    const std::string_view _productId;
    const std::int32_t _firstShowCount, _lastShowCount;
};

struct ElitePack1 : ElitePack {
    ElitePack1() : ElitePack("Elite1", "specialelitepack1", /*firstShowCount*/ 0, /*lastShowCount*/ 1) {}
};

struct ElitePack2 : ElitePack {
    ElitePack2() : ElitePack("Elite2", "specialelitepack2", /*firstShowCount*/ 2, /*lastShowCount*/ 4) {}
};

}  // namespace Hints
