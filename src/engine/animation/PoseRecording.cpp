#include "engine/animation/PoseRecording.h"

#include <algorithm>

#include "engine/math/Math.h"

namespace engine {

void PoseRecording::Add(float seconds, const Placement& root, const Pose& pose) {
    _frames.push_back({_frames.empty() ? 0 : _frames.back().Time + seconds, root, pose});
    if (_frameLimit != 0 && _frames.size() > _frameLimit) _frames.pop_front();
}

PoseRecording::Frame PoseRecording::At(float time) const {
    const auto later = std::ranges::upper_bound(_frames, time, {}, &Frame::Time);
    if (later == _frames.begin()) return _frames.front();
    if (later == _frames.end()) return _frames.back();

    const Frame& earlier = *std::prev(later);
    const float share = InverseLerp(earlier.Time, later->Time, time);
    const Placement root{Lerp(earlier.Root.Position, later->Root.Position, share),
                         Lerp(earlier.Root.Rotation, later->Root.Rotation, share), earlier.Root.Scale};
    return {time, root, Mix(earlier.Pose, later->Pose, share)};
}

}  // namespace engine
