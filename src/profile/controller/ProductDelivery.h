#pragma once

#include "data/rules/Rewards.h"

class PlayerController;

/// Gives one bought product to the player: PlayerController::AcceptPurchasedProduct.
class ProductDelivery {
public:
    explicit ProductDelivery(PlayerController& controller) : _controller(controller) {}

    void Deliver(const Data::ProductInfo& product, std::int64_t now);

    /// Dresses the character in the scene, if there is one. The profile does not change.
    static void ShowOnCharacter(const Data::EquipmentItemData& item);

private:
    void Announce(const Data::ProductInfo& product, const Data::RewardData& amounts);
    void HandOverRackets(const ProductGrant& grant);
    void HandOverClothes(const ProductGrant& grant);
    void PutOnShoes(const Data::EquipmentItemData& shoes);
    void Unmark(const auto& item);

    PlayerController& _controller;
    bool _wasAnyMarkRemoved = false;
};
