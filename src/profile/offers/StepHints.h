#pragma once

#include "core/types/TutorialStepId.h"
#include "profile/offers/AbstractHintRule.h"

// The three thresholds are: the matches and the league matches before the first time, and the matches between two
// times.
namespace Hints {

/// A hint that starts a series of guided steps in the tutorial, unless the player has switched that series off.
class StepHint : public AbstractHintRule {
protected:
    /// If there is a `rewardedActionTime`, the hint keeps the pauses of prompts that promise a reward.
    StepHint(std::string id, Thresholds thresholds, TutorialStepId step, Time rewardedActionTime = nullptr)
        : AbstractHintRule(std::move(id), thresholds), _step(step), _rewardedActionTime(rewardedActionTime) {}

    virtual bool IsUseful(const PlayerData& profile, const MatchEndEventArgs* match) const = 0;
    virtual bool CanBeSwitchedOff() const { return true; }

private:
    bool DoCheck(const PlayerData& profile, const MatchEndEventArgs* match) final;
    void DoExecute(PlayerData& profile) final;

    const TutorialStepId _step;
    const Time _rewardedActionTime;
};

struct PlayTrainingMatch : StepHint {
    PlayTrainingMatch() : StepHint("PlayTraining", {}, TutorialStepId::AdaptivePlayTutorial) {}
    bool IgnoreNotifications() const override { return true; }
    bool IsUseful(const PlayerData& profile, const MatchEndEventArgs* match) const override;
};

struct PlayLeagueMatch : StepHint {
    /// A player with more league matches than this knows the league already.
    static constexpr std::int32_t BeginnerMatches = 4;

    PlayLeagueMatch() : StepHint("PlayLeague", {}, TutorialStepId::AdaptivePlayLeagueMatch) {}
    bool IgnoreNotifications() const override { return true; }
    bool IsUseful(const PlayerData& profile, const MatchEndEventArgs* match) const override;
};

struct PlayChallenge : StepHint {
    PlayChallenge()
        : StepHint("PlayChallenge", {2, 0, 10}, TutorialStepId::AdaptivePlayChallengeCoach,
                   &Data::HintsData::TimeToOfferPlayChallenge) {}
    bool CanBeSwitchedOff() const override { return false; }
    bool IsUseful(const PlayerData& profile, const MatchEndEventArgs* match) const override;
};

struct UpgradeSkills : StepHint {
    UpgradeSkills() : StepHint("UpSkills", {2, 0, 5}, TutorialStepId::AdaptiveSkillPoints) {}
    bool IsUseful(const PlayerData& profile, const MatchEndEventArgs* match) const override;
};

struct LinkFacebook : StepHint {
    LinkFacebook()
        : StepHint("LinkFB", {2, 10, 10}, TutorialStepId::AdaptiveLinkFacebook,
                   &Data::HintsData::TimeToOfferLinkFacebook) {}
    bool IsUseful(const PlayerData& profile, const MatchEndEventArgs* match) const override;
};

struct PlayQuickMatch : StepHint {
    PlayQuickMatch() : StepHint("PlayQuick", {4, 0, 5}, TutorialStepId::AdaptivePlayQuickMatch) {}
    bool IsUseful(const PlayerData& profile, const MatchEndEventArgs* match) const override;
};

struct JoinClan : StepHint {
    JoinClan()
        : StepHint("JoinClan", {0, 0, 10}, TutorialStepId::AdaptiveJoinClanClub,
                   &Data::HintsData::TimeToOfferJoinClub) {}
    bool IsUseful(const PlayerData& profile, const MatchEndEventArgs* match) const override;
};

struct FreeCoins : StepHint {
    FreeCoins()
        : StepHint("FreeCoins", {15, 0, 15}, TutorialStepId::AdaptiveFreeCoinsMenu,
                   &Data::HintsData::TimeToOfferFreeCoins) {}
    bool IsUseful(const PlayerData&, const MatchEndEventArgs* match) const override { return !match || IsWon(match); }
};

struct PurchaseRacket : StepHint {
    PurchaseRacket() : StepHint("BuyRacket", {5, 1, 15}, TutorialStepId::AdaptiveBuyRackets) {}
    bool IsUseful(const PlayerData& profile, const MatchEndEventArgs* match) const override;
};

struct PurchaseShoes : StepHint {
    PurchaseShoes() : StepHint("BuyShoes", {15, 1, 15}, TutorialStepId::AdaptivePurchaseShoes) {}
    bool IsUseful(const PlayerData& profile, const MatchEndEventArgs* match) const override;
};

/// Before the last matches of a league, which are the hardest.
struct PlayMirrorTraining : StepHint {
    PlayMirrorTraining() : StepHint("PlayMirror", {7, 1, 10}, TutorialStepId::AdaptivePlayMirror) {}
    bool IsUseful(const PlayerData& profile, const MatchEndEventArgs* match) const override;
};

/// It never fires by itself; only developers start it.
struct ExpandClan : StepHint {
    ExpandClan() : StepHint("ExpandClan", {}, TutorialStepId::AdaptiveExpandClanClub) {}
    bool IsUseful(const PlayerData&, const MatchEndEventArgs*) const override { return false; }
};

/// It is not in the driver's list.
struct InviteFriends : StepHint {
    InviteFriends() : StepHint("InviteFriends", {25, 0, 25}, TutorialStepId::AdaptiveInviteFriendsMenu) {}
    bool IsUseful(const PlayerData& profile, const MatchEndEventArgs* match) const override;
};

}  // namespace Hints
