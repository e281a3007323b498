#pragma once

#include "core/types/ShotTypes.h"
#include "engine/base/Enum.h"
#include "engine/scene/Component.h"

class GizmosAnimator;
namespace engine {
class Material;
}

/// The look of a shot circle.
enum class ShotCircleGizmoTypes { None = -1, Common = 0, Lob = 2, Slice = 3, Serve = 4 };
ENUM_NAMES(ShotCircleGizmoTypes, None, Common, Lob, Slice, Serve)

/// Draws a shot circle on the court: ShotCircle has one, and so has the serve's marker. Its colours tell the kind of
/// shot, the timing, and what part of it is out.
class ShotCircleUI : public engine::Component {
public:
    enum class ScaleTypes { None, FromZeroRadius, FromCurrentRadius };

    struct ShotCircleVisibilityEventArgs {
        bool IsSetVisible = false;
        bool IsCanceled = false;
    };

    /// Metres added to the object's width: the room for the ring, and a circle of no radius can still be seen.
    static constexpr float VISIBLE_SHOT_CIRCLE_RADIUS_CORRECTION = 0.5f;
    static inline bool UseVisibleShotCircleCorrection = true;

    /// Before every showing and hiding. A listener may cancel it.
    static inline engine::Event<ShotCircleVisibilityEventArgs&> ShotCircleVisibility_E;

    /// Hidden at first.
    static void Template(engine::SceneObject& object);

    /// Off while the circle grows into view: a new radius then moves the end of that growth.
    bool IsCanUpdateRadius = true;

    void SetVisibility(bool isVisible, ScaleTypes scaleType);
    /// After game seconds. A hidden circle does not wait.
    void SetVisibilityDelayed(bool isVisible, float delay);
    void StopDelayedVisibilitySet() { _setVisibilityCoroutine.Stop(); }

    /// Lays it onto the court, just above that point.
    void SetPosition(glm::vec3 position);

    void SetRadius(float radius, bool isTargetOnly = false);
    void ForceSetRadius(float radius);
    static glm::vec3 CalcShotCircleScaleForRadius(float radius);

    /// Throws for the look None.
    void SetType(ShotCircleGizmoTypes look, TimingState timing, bool isSwipe);
    void SetShotCirleTextureForShotType(ShotTypes shotType, TimingState timing, bool isSwipe);
    void SetStartTransperency();
    void SetShrinkingTransparency();

    engine::Material& ShotCircleMaterial();

private:
    engine::Routine SetVisibilityAfter(bool isVisible, float delay);

    GizmosAnimator* _gizmoAnimator = nullptr;  // on the same object
    engine::Handle _setVisibilityCoroutine;
};
