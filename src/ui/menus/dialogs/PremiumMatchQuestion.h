#pragma once

#include <cstdint>
#include <functional>

#include "data/items/Price.h"

namespace UI {

/// Asks a player without energy whether the match is worth a premium coin, or says that there is none.
/// `nextFreeMatch` is a server time. The other windows stay open.
void AskForPremiumCoin(Data::Price price, std::int64_t nextFreeMatch, std::function<void()> play);

}  // namespace UI
