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

/// Sells the catalogue's products. The game takes no money: players pay with its own coins, through the server. Only a
/// developer has no such prices, and confirms a price in dollars that nobody pays.
class Store {
public:
    /// It has opened, or has sold something: prices and what is owned may have changed.
    static inline engine::Event<> StoreUpdated_E;

    // For tests and developers.
    static inline double OpeningTime = 0;  // real seconds
    static inline bool CanOpen = true;

    /// It opens when it is first asked for, and then stays open. The handle completes also when it has failed.
    static engine::Handle Initialize();
    static bool IsInitialized() { return _isInitialized; }
    /// Not what the player has for good already.
    static bool IsAvailable(const Data::ProductInfo& product);

    /// None where the way is that of money.
    static std::optional<Data::Price> PriceOf(const Data::ProductInfo& product);
    static bool CanPay(const Data::ProductInfo& product);
    /// Gives every product the price of this player, in words, as its LocalizedPriceString.
    static void UpdatePrices();

    /// Pays and credits, and shows nothing but a developer's sheet.
    static Networking::NetworkTaskPtr<> PurchaseAsync(const Data::ProductInfo& product);

    /// All that a buy button does: it offers more coins to a player who is short of them; else it blocks input and
    /// shows `indicator` during the purchase, runs `onSuccess`, and tells the outcome.
    static void Buy(const Data::ProductInfo& product, engine::Ref<engine::SceneObject> indicator,
                    std::function<void()> onSuccess = {});

private:
    static engine::Routine Open();

    static const engine::StaticReset _reset;
    static inline bool _isInitialized = false;
    static inline engine::Handle _opening;
};
