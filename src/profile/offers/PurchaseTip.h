#pragma once

#include <optional>
#include <variant>

#include "data/catalogue/LocationInfo.h"
#include "data/items/EquipmentItemData.h"
#include "data/items/RacketInfo.h"
#include "profile/offers/AbstractHintRule.h"

namespace Hints {

/// Names something worth the player's coins: after a defeat a racket or shoes that would help and that they can pay
/// for, after a victory a home court. It takes no turn in the driver's list, because the result of a match has a place
/// for it.
class PurchaseTip : public AbstractHintRule {
public:
    using Thing = std::variant<const Data::RacketInfo*, const Data::EquipmentItemData*, const Data::LocationInfo*>;

    /// What to name beside the result; mostly nothing, because some matches lie between two tips of a kind.
    static std::optional<Thing> After(bool wasWon, PlayerData& profile);

private:
    explicit PurchaseTip(bool wasWon)
        : AbstractHintRule(wasWon ? "CourtTip" : "GearTip", {8, 1, wasWon ? 10 : 4}), _wasWon(wasWon) {}

    bool IgnoreNotifications() const override { return true; }
    bool DoCheck(const PlayerData& profile, const MatchEndEventArgs* match) override;
    void DoExecute(PlayerData&) override {}

    const bool _wasWon;
    std::optional<Thing> _thing;
};

}  // namespace Hints
