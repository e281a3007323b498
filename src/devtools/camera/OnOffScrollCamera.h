#pragma once

#include "engine/scene/SceneObject.h"

/// Shows and hides a control that scrolls the camera.
class OnOffScrollCamera : public engine::Component {
public:
    /// May be none.
    engine::Ref<engine::SceneObject> CameraScrollController;

    void OnToggle() {
        if (CameraScrollController) CameraScrollController->SetActive(_turnScrollCameraOn = !_turnScrollCameraOn);
    }

private:
    bool _turnScrollCameraOn = false;
};
