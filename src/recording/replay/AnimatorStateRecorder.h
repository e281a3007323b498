#pragma once

#include <array>
#include <cstdint>

#include "engine/base/Ref.h"

namespace engine {
class Animator;
}

/// Lets both characters' animators keep their own poses in memory, and shows any recorded step again.
class AnimatorStateRecorder {
public:
    AnimatorStateRecorder(engine::Animator& bottom, engine::Animator& top);

    void StartRecording(std::int32_t frameId);
    void StopRecording();
    void StopRecordingStartPlayback();
    /// Ends the playback: the animators go on by themselves.
    void StopPlayback();

    /// Shows a recorded step. Only during playback, and for a step from the start of the recording on.
    void SetPlaybackFrame(std::int32_t frameId) const;

private:
    enum class Mode { Offline, Playback, Record };

    std::array<engine::Ref<engine::Animator>, 2> _animators;
    std::int32_t _recordingStartFrameID = 0;
    Mode _recorderMode = Mode::Offline;
};
