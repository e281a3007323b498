#pragma once

#include <cstddef>
#include <deque>

#include "engine/animation/Pose.h"
#include "engine/scene/Transform.h"

namespace engine {

/// Root and pose of an animator's last updates.
class PoseRecording {
public:
    struct Frame {
        float Time = 0;
        Placement Root;
        engine::Pose Pose;
    };

    /// With a limit of 0 nothing is ever dropped.
    explicit PoseRecording(std::size_t frameLimit) : _frameLimit(frameLimit) {}

    /// The first frame has the time 0; every later one lies `seconds` after the one before.
    void Add(float seconds, const Placement& root, const Pose& pose);
    bool IsEmpty() const { return _frames.empty(); }

    /// Blended between frames, and held before the oldest and after the newest. Needs a frame.
    Frame At(float time) const;

private:
    std::size_t _frameLimit;
    std::deque<Frame> _frames;
};

}  // namespace engine
