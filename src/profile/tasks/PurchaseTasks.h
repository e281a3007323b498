#pragma once

#include "profile/tasks/ProfileTask.h"

// A bought item belongs to the player when the server has replied.

class PurchaseClothesTask : public ProfileTask<> {
public:
    PurchaseClothesTask(PlayerController& controller, const Data::EquipmentItemData& clothes)
        : ProfileTask(controller), _clothes(clothes) {}

private:
    engine::Routine Perform() override;

    const Data::EquipmentItemData& _clothes;
};

/// Buys a racket, and equips it with a second request. If that one fails, the player still owns the racket.
class PurchaseRacketTask : public ProfileTask<> {
public:
    PurchaseRacketTask(PlayerController& controller, const Data::RacketInfo& racket)
        : ProfileTask(controller), _racket(racket) {}

private:
    engine::Routine Perform() override;

    const Data::RacketInfo& _racket;
};

class HireCoachTask : public ProfileTask<> {
public:
    HireCoachTask(PlayerController& controller, const Data::CoachInfo& coach)
        : ProfileTask(controller), _coach(coach) {}

private:
    engine::Routine Perform() override;

    const Data::CoachInfo& _coach;
};
