#pragma once

#include <memory>
#include <vector>

#include "match/character/adjustment/AdjustmentPoint.h"

namespace AutoAdjustment {

using Candidate = std::shared_ptr<AdjustmentPoint>;

/// All that was considered for one return.
struct AdjustmentSituation {
    /// In the order in which they were computed.
    std::vector<Candidate> AdjustmentPoints;

    /// The plan's point if that succeeds, else the playable one that needs the lowest speed; or none.
    Candidate SelectedAdjustmentPoint;

    /// Returns the point as it is now shared.
    Candidate Add(AdjustmentPoint point);

    /// The first of that type, or none.
    Candidate GetAdjustmentPointOfType(AdjustmentSubType type) const;
    bool IsSmashAdjustmetnSituation() const;
};

}  // namespace AutoAdjustment
