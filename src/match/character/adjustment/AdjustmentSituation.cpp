/*
 * Keeps the candidates of one return and finds them by type in the order they were added. Add
 * returns the same shared point that it stores, so a change made through either shows in both.
 */
#include "match/character/adjustment/AdjustmentSituation.h"

#include <algorithm>

#include "match/character/adjustment/AutoAdjustmentUtils.h"

namespace AutoAdjustment {

Candidate AdjustmentSituation::Add(AdjustmentPoint point) {
    return AdjustmentPoints.emplace_back(std::make_shared<AdjustmentPoint>(std::move(point)));
}

Candidate AdjustmentSituation::GetAdjustmentPointOfType(AdjustmentSubType type) const {
    const auto found = std::ranges::find(AdjustmentPoints, type, &AdjustmentPoint::PointType);
    return found == AdjustmentPoints.end() ? nullptr : *found;
}

// Reachability plays no part: a smash candidate that was merely considered is enough.
bool AdjustmentSituation::IsSmashAdjustmetnSituation() const {
    return std::ranges::any_of(AdjustmentPoints, AutoAdjustmentUtils::IsSmashAdjustmentType,
                               &AdjustmentPoint::PointType);
}

}  // namespace AutoAdjustment
