#include "recording/replay/AnimatorStateRecorder.h"

#include "engine/animation/Animator.h"
#include "engine/scene/Clock.h"

AnimatorStateRecorder::AnimatorStateRecorder(engine::Animator& bottom, engine::Animator& top)
    : _animators{&bottom, &top} {}

void AnimatorStateRecorder::StartRecording(std::int32_t frameId) {
    for (const auto& animator : _animators) {
        animator->StopPlayback();
        animator->StartRecording();
    }
    _recordingStartFrameID = frameId;
    _recorderMode = Mode::Record;
}

void AnimatorStateRecorder::StopRecording() {
    for (const auto& animator : _animators) animator->StopRecording();
    _recorderMode = Mode::Offline;
}

void AnimatorStateRecorder::StopRecordingStartPlayback() {
    StopRecording();
    for (const auto& animator : _animators) animator->StartPlayback();
    _recorderMode = Mode::Playback;
}

void AnimatorStateRecorder::StopPlayback() {
    for (const auto& animator : _animators) {
        if (animator) animator->StopPlayback();
    }
    _recorderMode = Mode::Offline;
}

void AnimatorStateRecorder::SetPlaybackFrame(std::int32_t frameId) const {
    if (_recorderMode != Mode::Playback || frameId < _recordingStartFrameID) return;

    for (const auto& animator : _animators) {
        animator->SetPlaybackTime(engine::Clock::Step * static_cast<float>(frameId - _recordingStartFrameID));
        animator->Update(engine::Clock::Step);
    }
}
