#include "profile/offers/RacketLoan.h"

#include "data/rules/Ownership.h"

namespace Hints {

bool RacketLoan::IsDue(const Data::RacketInfo& racket, PlayerData& profile) {
    RacketLoan loan(racket);
    const bool isDue = loan.Check(profile, nullptr);
    if (isDue) loan.Execute(profile);
    return isDue;
}

bool RacketLoan::DoCheck(const PlayerData& profile, const MatchEndEventArgs*) {
    return !PlayerDataUtility::CanPurchase(profile, _racket);
}

}  // namespace Hints
