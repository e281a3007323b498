#pragma once

#include <array>
#include <glm/glm.hpp>
#include <glm/gtc/quaternion.hpp>

#include "engine/animation/Bone.h"

namespace engine {

/// A body at one moment, in place: where the root stands is no part of it.
struct Pose {
    std::array<glm::quat, BoneCount> Rotations;  // each against its parent
    glm::vec3 Hips;                              // against the root; no other bone leaves its joint
    glm::vec2 FeetDown;                          // how firmly the left and the right foot stand, 0 to 1

    glm::quat& operator[](Bone bone) { return Rotations[IndexOf(bone)]; }
    const glm::quat& operator[](Bone bone) const { return Rotations[IndexOf(bone)]; }
};

/// Mixes poses by the normalised linear blend on the shorter side. That needs no sine, so it is the same on every
/// machine as long as callers keep the order of their poses fixed.
class PoseMixer {
public:
    /// The weights of all calls are to add up to 1.
    void Add(const Pose& pose, float weight);

    /// Needs at least one pose.
    Pose Mixture() const;

private:
    Pose _sum;
    bool _isEmpty = true;
};

/// `share` runs from 0 to 1.
Pose Mix(const Pose& from, const Pose& to, float share);

}  // namespace engine
