#include "engine/animation/Pose.h"

namespace engine {

void PoseMixer::Add(const Pose& pose, float weight) {
    if (weight <= 0) return;

    if (_isEmpty) {
        for (std::size_t i = 0; i < BoneCount; ++i) _sum.Rotations[i] = pose.Rotations[i] * weight;
        _isEmpty = false;
    } else {
        for (std::size_t i = 0; i < BoneCount; ++i) {
            const glm::quat& rotation = pose.Rotations[i];
            _sum.Rotations[i] += rotation * (glm::dot(_sum.Rotations[i], rotation) < 0 ? -weight : weight);
        }
    }
    _sum.Hips += pose.Hips * weight;
    _sum.FeetDown += pose.FeetDown * weight;
}

Pose PoseMixer::Mixture() const {
    Pose mixture = _sum;
    for (glm::quat& rotation : mixture.Rotations) rotation = glm::normalize(rotation);
    return mixture;
}

Pose Mix(const Pose& from, const Pose& to, float share) {
    PoseMixer mixer;
    mixer.Add(from, 1 - share);
    mixer.Add(to, share);
    return mixer.Mixture();
}

}  // namespace engine
