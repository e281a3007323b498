#pragma once

#include <vector>

#include "engine/animation/Pose.h"

namespace engine {

/// The poses of one clip, sampled evenly in clip seconds.
class PoseTrack {
public:
    static constexpr float SamplesPerSecond = 50;

    /// Needs at least one sample. A loop repeats its first sample at its end.
    explicit PoseTrack(std::vector<Pose> samples);

    /// Adds the pose at that time to a mixture. Outside the track its first or last pose is held.
    void AddTo(PoseMixer& mixer, float clipSeconds, float weight) const;

    const Pose& First() const { return _samples.front(); }

private:
    std::vector<Pose> _samples;
};

}  // namespace engine
