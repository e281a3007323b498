#pragma once

#include "data/items/RacketInfo.h"
#include "profile/offers/AbstractHintRule.h"

namespace Hints {

/// Decides whether a better racket is lent for the coming match: not to somebody who can buy it, and never before two
/// matches running. It takes no turn in the driver's list, because the league asks it before a match.
class RacketLoan : public AbstractHintRule {
public:
    /// Returns true once, and then again after a match without an offer.
    static bool IsDue(const Data::RacketInfo& racket, PlayerData& profile);

private:
    explicit RacketLoan(const Data::RacketInfo& racket)
        : AbstractHintRule("RacketLoan", {.CooldownMatches = 2}), _racket(racket) {}

    bool IgnoreNotifications() const override { return true; }
    bool DoCheck(const PlayerData& profile, const MatchEndEventArgs* match) override;
    void DoExecute(PlayerData&) override {}

    const Data::RacketInfo& _racket;
};

}  // namespace Hints
