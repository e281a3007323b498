#pragma once

#include <cstdint>
#include <string>

namespace Data {

/// A store product that the server offers to this player until a given time.
struct SpecialOfferInfo {
    std::string ProductId;
    std::int64_t ExpirationTimestamp = 0;

    template <class V> static void Fields(V& v) {
        v("ProductId", &SpecialOfferInfo::ProductId);
        v("ETS", &SpecialOfferInfo::ExpirationTimestamp);
    }
};

}  // namespace Data
