#pragma once

#include "core/types/CameraTypes.h"
#include "engine/scene/Component.h"

/// The camera button: goes to the next view. The choice is remembered separately for matches and for replays.
class CameraSwitchUI : public engine::Component {
public:
    /// The next of the four views of a match, or of five while a recording plays.
    static CameraTypes NextCameraType(CameraTypes current, bool isRecordingPlaying);

    void OnCameraSwitchButtonClick();

    template <class V> static void Fields(V& v) {
        v("OnCameraSwitchButtonClick", &CameraSwitchUI::OnCameraSwitchButtonClick);
    }
};
