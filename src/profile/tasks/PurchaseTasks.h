#pragma once

#include "profile/tasks/ProfileTask.h"

// What is bought becomes the player's after the server's reply.

class PurchaseClothesTask : public ProfileTask<> {
public:
    PurchaseClothesTask(PlayerController& controller, const Data::EquipmentItemData& clothes)
        : ProfileTask(controller), _clothes(clothes) {}

private:
    engine::Routine Perform() override;

    const Data::EquipmentItemData& _clothes;
};

/// Buys a racket, and equips it with a second request. If that one fails, the racket stays bought.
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
