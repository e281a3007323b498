#pragma once

#include "engine/ui/controls/Toggle.h"

/// Four toggles that show which kind of view the camera had when their panel was opened.
class CameraControllerUI : public engine::Component {
public:
    template <class V> static void Fields(V& v) {
        v("LongCamera", &CameraControllerUI::_longCamera);
        v("ShotCamera", &CameraControllerUI::_shotCamera);
        v("ClubCamera", &CameraControllerUI::_clubCamera);
        v("TopDownCamera", &CameraControllerUI::_topDownCamera);
    }

protected:
    void OnStart() override;

private:
    engine::Ref<engine::Toggle> _longCamera, _shotCamera, _clubCamera, _topDownCamera;
};
