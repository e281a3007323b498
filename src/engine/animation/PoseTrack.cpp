#include "engine/animation/PoseTrack.h"

#include <algorithm>

#include "engine/base/Exception.h"

namespace engine {

PoseTrack::PoseTrack(std::vector<Pose> samples) : _samples(std::move(samples)) {
    if (_samples.empty()) throw Exception("A pose track needs at least one sample");
}

void PoseTrack::AddTo(PoseMixer& mixer, float clipSeconds, float weight) const {
    const float place = clipSeconds * SamplesPerSecond;
    if (!(place > 0)) return mixer.Add(_samples.front(), weight);
    if (place >= static_cast<float>(_samples.size() - 1)) return mixer.Add(_samples.back(), weight);

    const auto earlier = static_cast<std::size_t>(place);
    const float share = place - static_cast<float>(earlier);
    mixer.Add(_samples[earlier], weight * (1 - share));
    mixer.Add(_samples[earlier + 1], weight * share);
}

}  // namespace engine
