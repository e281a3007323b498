#include "presentation/camera/OnOffScrollCamera.h"

#include "engine/ui/files/LayoutClass.h"

const engine::LayoutClass<OnOffScrollCamera> onOffScrollCameraClass{"OnOffScrollCamera"};

void OnOffScrollCamera::OnToggle() {
    if (!_cameraScrollController) return;

    _turnScrollCameraOn = !_turnScrollCameraOn;
    _cameraScrollController->SetActive(_turnScrollCameraOn);
}
