#pragma once

#include <string>

#include "core/types/BodyTypes.h"
#include "data/items/Price.h"

namespace Data {

/// One of the two coaches: GameConfig::Coaches.
struct CoachInfo {
    std::string Id;
    std::string NameKey;
    Price HireCost;
    std::string Portrait;
    BodyTypes BodyType = BodyTypes::Coach;

    std::string LocalizedName() const;
};

}  // namespace Data
