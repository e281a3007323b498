#pragma once

#include <optional>
#include <vector>

#include "core/types/PlayerCourtSides.h"
#include "engine/base/Event.h"
#include "engine/math/Color.h"
#include "engine/scene/SceneObject.h"

struct AutoAdjustmentEventArgs;
namespace AutoAdjustment {
struct AdjustmentPoint;
}
namespace engine {
class Gizmos;
}

/// Shows how a character's return was planned: a marker at every point where the ball could have been met, and one
/// where the character would have stood. The gizmos add the corridor of the shot and the bounces. Free practice
/// switches it on and off.
class AdjustmentSituationGizmoDisplayer {
public:
    AdjustmentSituationGizmoDisplayer();
    AdjustmentSituationGizmoDisplayer(const AdjustmentSituationGizmoDisplayer&) = delete;
    ~AdjustmentSituationGizmoDisplayer();

    /// Whether the markers are visible, also those that exist already. A new serve hides them, but does not change
    /// this.
    static bool IsDisplayAdsutmentPoints() { return _isDisplayAdjustmentPoints; }
    static void SetIsDisplayAdsutmentPoints(bool isDisplayed);

    void EventSubscription(bool state);
    void Display(bool state) const;
    void DestoryPoints();

    const std::vector<engine::Ref<engine::SceneObject>>& AdjustmentPoints() const { return _adjustmentPoints; }

private:
    struct Strike {
        glm::vec3 Start, Target;
    };

    void OnAutoAdjustment(const AutoAdjustmentEventArgs& plan);
    void CreateMarker(const AutoAdjustment::AdjustmentPoint& point, bool isSelected);
    void DrawGizmos(engine::Gizmos& gizmos) const;

    static inline bool _isDisplayAdjustmentPoints = true;
    static inline AdjustmentSituationGizmoDisplayer* _instance = nullptr;

    engine::Connections _whileAlive, _subscriptions;
    std::vector<engine::Ref<engine::SceneObject>> _adjustmentPoints;
    std::optional<Strike> _lastHit;
    glm::vec3 _characterStart{0}, _firstBounce{0}, _secondBounce{0};
};
