#pragma once

#include "data/profile/PlayerData.h"
#include "profile/offers/IHintRule.h"

namespace Hints {

/// What all rules share: a record in the profile, a number of matches before they may fire, and a rest afterwards.
/// The record's changes do not make the hints dirty; they travel with the next change that does.
class AbstractHintRule : public IHintRule {
public:
    struct Thresholds {
        std::int32_t MinMatchesToPlay = 0;
        std::int32_t MinLeagueMatches = 0;
        std::int32_t CooldownMatches = 0;
        std::int32_t CooldownLeagueMatches = 0;
    };

    AbstractHintRule(std::string id, Thresholds thresholds) : _id(std::move(id)), _thresholds(thresholds) {}

    /// Adds the record when the profile has none. Good until another rule adds its own.
    Data::HintData& GetHintData(PlayerData& profile) const;

    std::int32_t GetPriority(PlayerData& profile) const final { return GetHintData(profile).Priority; }
    void UpdatePriority(PlayerData& profile, std::int32_t priority) final { GetHintData(profile).Priority = priority; }
    bool Check(PlayerData& profile, const MatchEndEventArgs* match) final;
    void Execute(PlayerData& profile) final;
    std::int32_t GetTriggerCount(PlayerData& profile) const final { return GetHintData(profile).TriggersCount; }
    void DontDisplayAgain() final;

protected:
    using Time = std::int64_t Data::HintsData::*;

    /// Whether it may fire while notifications wait.
    virtual bool IgnoreNotifications() const { return false; }
    virtual bool DoCheck(const PlayerData& profile, const MatchEndEventArgs* match) = 0;
    virtual void DoExecute(PlayerData& profile) = 0;

    static std::int64_t Now();
    static bool IsFreeToPlay(const PlayerData& profile) { return !profile.Currency.IsAppPurchased; }
    // Both are false without a match.
    static bool IsWon(const MatchEndEventArgs* match);
    /// By its numbers, so not a match that was given to the player.
    static bool IsWonByStatistics(const MatchEndEventArgs* match);

    // The prompts that promise a reward come a day apart each, and a few matches apart from each other.
    static bool IsRewardedActionDue(const PlayerData& profile, Time ownTime);
    static void PaceRewardedAction(PlayerData& profile, Time ownTime);

private:
    const std::string _id;
    const Thresholds _thresholds;
};

}  // namespace Hints
