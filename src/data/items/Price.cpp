#include "data/items/Price.h"

#include "core/util/Utils.h"
#include "engine/base/Format.h"

namespace Data {

std::int32_t Price::GetRoundDiscountValue(Price discountedPrice) const {
    if (IsFree()) return 0;
    if (discountedPrice.IsFree()) return 100;

    const std::int64_t percent = (std::int64_t{Value} - discountedPrice.Value) * 100 / Value;
    return std::clamp(Utils::RoundTo(static_cast<float>(percent), 5), 1, 99);
}

std::string Price::ToString() const {
    return IsFree() ? "Free" : engine::Format("{0} {1}", Value, Currency);
}

}  // namespace Data
