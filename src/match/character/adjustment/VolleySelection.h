#pragma once

#include <glm/glm.hpp>

#include "match/character/adjustment/Calculation.h"

namespace AutoAdjustment {

/// Chooses where to take a ball in the air: at a comfortable height, or else at the point of its line that is nearest
/// to where the character is going anyway.
class VolleySelection {
public:
    static constexpr float VOLLEY_PREFER_DEPTH_FROM_NET = 5;

    /// The best volley there is, which need not be reachable.
    static AdjustmentPoint CalcDefaultVolleyAdjustmentPoint(const Calculation& calculation);

private:
    explicit VolleySelection(const Calculation& calculation);

    /// With the soft restriction the character is not sent back for a volley.
    bool SelectVolleyAdjustmentPoint(bool isSoftRestriction);
    bool CanUsePositionForVolleyAdjustment(glm::vec3 position, bool isSoftRestriction) const;
    bool TryVolleyAt(glm::vec3 position, AdjustmentSubType type);
    void FallBack();

    const Calculation& _calculation;

    /// The volley that was tried last. The second selection goes on from what the first has left here.
    AdjustmentPoint _candidate;

    glm::vec3 _reference;  // where the character is heading
    glm::vec3 _offsetPos, _projectionPos, _sidemovePos;
};

}  // namespace AutoAdjustment
