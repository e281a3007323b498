#pragma once

#include <functional>
#include <optional>

#include "backend/tasks/INetworkTask.h"
#include "data/items/Price.h"
#include "engine/base/Event.h"
#include "engine/base/Ref.h"
#include "engine/base/Statics.h"
#include "engine/scene/Routine.h"

namespace Data {
struct ProductInfo;
}
namespace engine {
class SceneObject;
}

/// Sells the catalogue's products. The game takes no real money: players pay with coins of the game, through the
/// server. Only a developer has no prices in coins. They are shown a price in dollars, which they confirm and do not
/// pay.
class Store {
public:
    /// The store has opened or sold something, so prices and what the player owns may have changed.
    static inline engine::Event<> StoreUpdated_E;

    // For tests and developers.
    static inline double OpeningTime = 0;  // in real seconds
    static inline bool CanOpen = true;

    /// Opens the store when it is first called; it then stays open. The handle also completes if that fails.
    static engine::Handle Initialize();
    static bool IsInitialized() { return _isInitialized; }
    /// False for a product that gives only what the player already has for good.
    static bool IsAvailable(const Data::ProductInfo& product);

    /// The price in coins; none if the player would pay with money.
    static std::optional<Data::Price> PriceOf(const Data::ProductInfo& product);
    static bool CanPay(const Data::ProductInfo& product);
    /// Sets the LocalizedPriceString of every product to this player's price.
    static void UpdatePrices();

    /// Pays for the product and gives it to the player, without showing anything, except a sheet for developers.
    static Networking::NetworkTaskPtr<> PurchaseAsync(const Data::ProductInfo& product);

    /// Does everything for a button that buys. If the player does not have enough coins, it offers more. Otherwise it
    /// blocks the input and shows `indicator` during the purchase, runs `onSuccess`, and shows the result.
    static void Buy(const Data::ProductInfo& product, engine::Ref<engine::SceneObject> indicator,
                    std::function<void()> onSuccess = {});

private:
    static engine::Routine Open();

    static const engine::StaticReset _reset;
    static inline bool _isInitialized = false;
    static inline engine::Handle _opening;
};
