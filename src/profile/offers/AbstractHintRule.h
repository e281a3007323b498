#pragma once

#include "data/profile/PlayerData.h"
#include "profile/offers/IHintRule.h"

namespace Hints {

/// What all rules have in common: a record in the profile, a number of matches before the first time, and a pause after
/// each time.
/// A change of the record does not mark the hints as changed; it is sent together with the next change that does.
class AbstractHintRule : public IHintRule {
public:
    struct Thresholds {
        std::int32_t MinMatchesToPlay = 0;
        std::int32_t MinLeagueMatches = 0;
        std::int32_t CooldownMatches = 0;
        std::int32_t CooldownLeagueMatches = 0;
    };

    AbstractHintRule(std::string id, Thresholds thresholds) : _id(std::move(id)), _thresholds(thresholds) {}

    /// Adds the record if the profile has none. The reference is valid until another rule adds its own record.
    Data::HintData& GetHintData(PlayerData& profile) const;

    std::int32_t GetPriority(PlayerData& profile) const final { return GetHintData(profile).Priority; }
    void UpdatePriority(PlayerData& profile, std::int32_t priority) final { GetHintData(profile).Priority = priority; }
    bool Check(PlayerData& profile, const MatchEndEventArgs* match) final;
    void Execute(PlayerData& profile) final;
    std::int32_t GetTriggerCount(PlayerData& profile) const final { return GetHintData(profile).TriggersCount; }
    void DontDisplayAgain() final;

protected:
    using Time = std::int64_t Data::HintsData::*;

    /// Whether the rule may fire while notifications wait.
    virtual bool IgnoreNotifications() const { return false; }
    virtual bool DoCheck(const PlayerData& profile, const MatchEndEventArgs* match) = 0;
    virtual void DoExecute(PlayerData& profile) = 0;

    static std::int64_t Now();
    static bool IsFreeToPlay(const PlayerData& profile) { return !profile.Currency.IsAppPurchased; }
    // Both are false if there is no match.
    static bool IsWon(const MatchEndEventArgs* match);
    /// Decided by the points, so a match that was awarded to the player does not count.
    static bool IsWonByStatistics(const MatchEndEventArgs* match);

    // For prompts that promise a reward: each comes at most once a day, and a few matches after any other of them.
    static bool IsRewardedActionDue(const PlayerData& profile, Time ownTime);
    static void PaceRewardedAction(PlayerData& profile, Time ownTime);

private:
    const std::string _id;
    const Thresholds _thresholds;
};

}  // namespace Hints
