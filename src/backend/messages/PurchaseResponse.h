#pragma once

#include <optional>

#include "data/profile/PlayerCurrency.h"

namespace Networking::Messages {

/// The reply to whatever costs or pays something.
struct PurchaseResponse {
    std::optional<Data::PlayerCurrency> Currency;  // the wallet afterwards; none while a prize waits for its window

    template <class V> static void Fields(V& v) { v("Currency", &PurchaseResponse::Currency); }
};

}  // namespace Networking::Messages
