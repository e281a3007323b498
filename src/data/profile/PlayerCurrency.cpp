#include "data/profile/PlayerCurrency.h"

#include <tuple>

namespace Data {

bool PlayerCurrency::operator==(const PlayerCurrency& other) const {
    const auto compared = [](const PlayerCurrency& c) {
        return std::tie(c.GoldCoins, c.PremiumCoins, c.SkillPoints, c.TrainingPoints, c.MirrorTrainingPoints,
                        c.ReceivedFBLinkReward, c.PremiumStatusExpirationTime, c.UnlimitedGameplayEndTime,
                        c.HasCustomMatchDuration);
    };
    return compared(*this) == compared(other);
}

bool PlayerCurrency::EqualsFull(const PlayerCurrency& other) const {
    return *this == other && Energy == other.Energy && NextEnergyRestoreTime == other.NextEnergyRestoreTime;
}

}  // namespace Data
