#include "profile/offers/RacketLoan.h"

#include "data/rules/Ownership.h"

namespace Hints {

bool RacketLoan::IsDue(const Data::RacketInfo& racket, PlayerData& profile) {
    return RacketLoan(racket).TryExecute(profile);
}

bool RacketLoan::DoCheck(const PlayerData& profile, const MatchEndEventArgs*) {
    return !PlayerDataUtility::CanPurchase(profile, _racket);
}

}  // namespace Hints
