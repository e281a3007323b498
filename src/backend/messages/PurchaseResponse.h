#pragma once

#include <optional>

#include "data/profile/PlayerCurrency.h"

namespace Networking::Messages {

/// The reply to everything that costs or pays something.
struct PurchaseResponse {
    std::optional<Data::PlayerCurrency> Currency;  // the wallet afterwards; none as long as a prize has not been shown

    template <class V> static void Fields(V& v) { v("Currency", &PurchaseResponse::Currency); }
};

}  // namespace Networking::Messages
