#pragma once

#include <vector>

#include "core/types/CameraTypes.h"
#include "engine/scene/Component.h"

class CameraPointController;
enum class MatchTypes;
namespace engine {
class Camera;
}

/// Puts the main camera on the location's camera points, and remembers which of them the player likes for matches and
/// for replays. Each location that is shown has one: `Grid::ENV->CameraController`.
class CameraController : public engine::Component {
public:
    using CameraTypes = ::CameraTypes;
    using CameraUsingType = ::CameraUsingType;

    struct CameraChangedEventArgs {
        CameraTypes CameraType;
    };

    static constexpr const char* ObjectTag = "Cameras";

    /// After every SetCamera, also when the type was the same.
    static inline engine::Event<const CameraChangedEventArgs&> CameraChangedEvent;

    /// Makes the main camera and the points that all clubs share.
    static CameraController& Build(engine::SceneObject& parent);

    /// Whether the player may choose it for a match.
    static bool IsMatchCamera(CameraTypes type);

    engine::Ref<engine::Camera> MainCamera;
    std::vector<engine::Ref<CameraPointController>> CameraPoints;
    /// The points leave the shadow distance alone.
    bool KeepShadowDistance = false;

    CameraTypes CurrentCameraType() const { return _currentCameraType; }

    /// A usage stores the choice; it counts from the next RestoreCameraType on.
    void SetCamera(CameraTypes type, CameraUsingType usage);
    /// The view that the player has chosen for such a match.
    void SetMatchCamera(MatchTypes matchType);
    /// Reads the stored choices anew.
    void RestoreCameraType();
    /// Applies the current point again.
    void UpdateCameraSettings() const;

    /// For a type without a point of its own: that of DefaultCourtUpCamera, else the first.
    const CameraPointController& GetCameraPoint(CameraTypes type) const;

protected:
    void OnCreate() override { RestoreCameraType(); }

private:
    CameraTypes _currentCameraType = CameraTypes::ClubCamera;
    CameraTypes _matchCameraType = CameraTypes::ShortCourtCamera;
    CameraTypes _replayCameraType = CameraTypes::None;
};
