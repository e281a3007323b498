#pragma once

#include "core/types/CameraTypes.h"
#include "engine/scene/Component.h"

/// The camera button: it goes round the views, and the choice is remembered for matches or for replays.
class CameraSwitchUI : public engine::Component {
public:
    /// Four views in a match, and a fifth while a recording plays.
    static CameraTypes NextCameraType(CameraTypes current, bool isRecordingPlaying);

    void OnCameraSwitchButtonClick();

    template <class V> static void Fields(V& v) {
        v("OnCameraSwitchButtonClick", &CameraSwitchUI::OnCameraSwitchButtonClick);
    }
};
