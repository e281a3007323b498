#pragma once

#include "backend/requests/AbstractRequestResponseTask.h"
#include "profile/tasks/ProfileTask.h"

// The character on the screen changes at once, so these tasks change the profile before the server has answered.

class SetClothesTask : public ProfileTask<> {
public:
    SetClothesTask(PlayerController& controller, const ClothesChangedEventArgs& outfit)
        : ProfileTask(controller), _outfit(outfit) {}

private:
    engine::Routine Perform() override;

    const ClothesChangedEventArgs _outfit;
};

class SetCharacterSkinTask : public ProfileTask<> {
public:
    SetCharacterSkinTask(PlayerController& controller, const CharacterSkinInfo& skin)
        : ProfileTask(controller), _skin(skin) {}

private:
    engine::Routine Perform() override;

    const CharacterSkinInfo& _skin;
};

/// An item's first colours are bought together with its colouriser, and appear at once. Later changes appear when the
/// server has replied.
class SetClothesColorTask : public ProfileTask<> {
public:
    SetClothesColorTask(PlayerController& controller, const Data::EquipmentItemData& item, engine::Color color0,
                        engine::Color color1)
        : ProfileTask(controller), _item(item), _color0(color0), _color1(color1) {}

private:
    engine::Routine Perform() override {
        return _controller.IsColorizerPurchasedForItem(_item) ? Recolor() : BuyColorizer();
    }
    engine::Routine Recolor();
    engine::Routine BuyColorizer();
    void StoreColors();

    const Data::EquipmentItemData& _item;
    const engine::Color _color0, _color1;
};

class EquipRacketTask : public AbstractRequestResponseTask {
public:
    EquipRacketTask(PlayerController& controller, const Data::RacketInfo& racket)
        : _controller(controller), _racket(racket) {}

    static void PutIntoProfile(PlayerData& profile, const Data::RacketInfo& racket);
    static void PutIntoHand(const PlayerController& controller, const Data::RacketInfo& racket);

private:
    void Start() override;

    PlayerController& _controller;
    const Data::RacketInfo& _racket;
};
