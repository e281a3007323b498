#include "presentation/camera/CameraController.h"

#include "core/runtime/AutobugAssertation.h"
#include "core/types/MatchTypes.h"
#include "engine/math/Math.h"
#include "engine/render/Camera.h"
#include "engine/render/Quality.h"
#include "engine/scene/SceneObject.h"
#include "engine/storage/Prefs.h"
#include "engine/ui/events/SceneRaycaster.h"
#include "presentation/camera/CameraPointController.h"

using engine::Prefs;
using enum CameraTypes;

namespace {

constexpr std::string_view MatchCameraKey = "MatchCamera";
constexpr std::string_view ReplayCameraKey = "ReplayCamera";

/// Angles in degrees.
struct View {
    CameraTypes Type;
    glm::vec3 Position;
    float Pitch, Yaw, FieldOfView;
};

constexpr View Views[] = {
    {DefaultCourtUpCamera, {0, 10, -26}, 21.5f, 0, 40}, {ShortCourtCamera, {0, 7, -23.8f}, 17, 0, 42},
    {BroadcastCamera, {0, 12, -29}, 23, 0, 33},         {SideCamera, {9.2f, 4.8f, -20.5f}, 15, -31, 44},
    {ClubCamera, {-2.2f, 2.6f, -19.6f}, 5.5f, 8, 42},
};

CameraPointController& AddPoint(engine::SceneObject& parent, const View& view) {
    engine::SceneObject& object = parent.CreateChild(std::string(engine::EnumName(view.Type)));
    object.Transform().SetLocal({view.Position, engine::Euler(view.Pitch, view.Yaw, 0)});
    auto& point = object.Add<CameraPointController>();
    point.CameraType = view.Type;
    point.FieldOfView = view.FieldOfView;
    return point;
}

void Store(std::string_view key, CameraTypes type) {
    Prefs::SetInt(key, static_cast<std::int32_t>(type));
    Prefs::Save();
}

CameraTypes Stored(std::string_view key) {
    return static_cast<CameraTypes>(Prefs::GetInt(key, static_cast<std::int32_t>(None)));
}

CameraTypes GetSavedOrDefaultMatchCameraType() {
    if (!Prefs::Has(MatchCameraKey)) {
        // Early versions noted the choice as the key "Camera1", "Camera2" or "Camera3"; the highest counts.
        const bool hadBroadcast = Prefs::Has("Camera2") && !Prefs::Has("Camera3");
        Store(MatchCameraKey, hadBroadcast ? BroadcastCamera : ShortCourtCamera);
    }
    return Stored(MatchCameraKey);
}

}  // namespace

CameraController& CameraController::Build(engine::SceneObject& parent) {
    engine::SceneObject& object = parent.CreateChild("Cameras");
    object.Tag = ObjectTag;
    return object.Add<CameraController>([&](CameraController& controller) {
        controller.MainCamera = &object.CreateChild("Main Camera").Add<engine::Camera>();
        controller.MainCamera->Object().Add<engine::SceneRaycaster>();
        for (const View& view : Views) controller.CameraPoints.emplace_back(&AddPoint(object, view));
    });
}

bool CameraController::IsMatchCamera(CameraTypes type) {
    return type == DefaultCourtUpCamera || type == ShortCourtCamera || type == BroadcastCamera || type == ActionCamera;
}

void CameraController::SetCamera(CameraTypes type, CameraUsingType usage) {
    AutobugAssertation::IsNotNull(MainCamera, "No Main Camera");
    if (usage == CameraUsingType::Match) Store(MatchCameraKey, type);
    if (usage == CameraUsingType::Replay) Store(ReplayCameraKey, type);

    _currentCameraType = type;
    UpdateCameraSettings();
    CameraChangedEvent.Raise({type});
}

void CameraController::SetMatchCamera(MatchTypes matchType) {
    const bool usesReplayCamera = matchType == MatchTypes::Replay && _replayCameraType != None;
    SetCamera(usesReplayCamera ? _replayCameraType : _matchCameraType, CameraUsingType::None);
}

void CameraController::RestoreCameraType() {
    _matchCameraType = GetSavedOrDefaultMatchCameraType();
    _replayCameraType = Stored(ReplayCameraKey);
}

void CameraController::UpdateCameraSettings() const {
    const CameraPointController& point = GetCameraPoint(_currentCameraType);
    point.ApplyToCamera(*MainCamera);
    if (!KeepShadowDistance) engine::Quality::Current().Shadows.Distance = point.ShadowDistance;
}

const CameraPointController& CameraController::GetCameraPoint(CameraTypes type) const {
    AutobugAssertation::IsFalse(CameraPoints.empty(), "No Camera Points");
    for (const CameraTypes wanted : {type, DefaultCourtUpCamera}) {
        for (const auto& point : CameraPoints) {
            if (point->CameraType == wanted) return *point;
        }
    }
    return *CameraPoints.front();
}
