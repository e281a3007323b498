#pragma once

#include "engine/math/Curve.h"
#include "engine/scene/Component.h"
#include "match/character/motion/CharacterMotion.h"

/// The view `ActionCamera`: while it is enabled, the camera on its object follows the player from behind. It comes
/// lower as the player goes to the net, and stays near enough to the court's axis to keep the court in view.
class ActionCameraBehaviour : public engine::Component {
public:
    /// How the camera stands while the player is so far from the net.
    struct ActionCameraPositioningAnchor {
        float DepthTreshold;
        glm::vec3 Offset;  // from the player; its y is the height above the ground
        float Pitch;
    };
    using Anchor = ActionCameraPositioningAnchor;

    Anchor MatchPositioningBaseline{.DepthTreshold = 11.9f, .Offset = {0, 6.5f, -9.5f}, .Pitch = 18};
    Anchor MatchPositioningNet{.DepthTreshold = 4, .Offset = {0, 5, -9}, .Pitch = 15};
    Anchor ReplayPositioning{.DepthTreshold = 11.9f, .Offset = {0, 3.2f, -6}, .Pitch = 12};
    /// Without it ReplayPositioning counts everywhere, and the camera's way has no limits.
    bool IsGameplayMode = true;
    /// The camera never comes nearer to the player's back.
    float MinBaselineOffset = 9;

    /// What the last step found, for inspection.
    struct Findings {
        glm::vec3 Offset{0};  // from the camera to the player
        float BaselineToNetCoeff = 0;
        float MaxDistanceFromCourtCenter = 0;
        float DistanceToSidelineTreshold = 0;
        glm::vec3 AnchorPos{0};  // the point last turned to
    };
    const Findings& LastStep() const { return _lastStep; }

    /// One frame's step towards the player; without damping, the whole way.
    void UpdatePosition(bool isDamped);
    void Reset() { _dynamicOffset = {}; }

    /// 0 at the baseline's depth and behind it, 1 at the net's and before it.
    static float CalcBaselineToNetCoeff(const Anchor& baseline, const Anchor& net, glm::vec3 position);

    int Order() const override { return engine::order::Cameras; }

protected:
    void OnEnable() override;

private:
    void OnLateFrame() override { UpdatePosition(/*isDamped*/ true); }
    void OnSetMovePoint(const CharacterMotion::SetMovePointEventArgs& move);
    float LimitDepth(float z, float offsetZ, glm::vec3 player) const;
    float YawTowardsFarBaseline(float aside, float depthShare, float yaw, float turnShare);

    engine::Curve _sidelineCameraRotationInterposlationCurve;
    glm::vec3 _dynamicOffset{0};  // the pull-back for a run away from the net
    Findings _lastStep;
};
