#pragma once

#include <array>

#include "engine/animation/Pose.h"
#include "engine/scene/Transform.h"

namespace engine {

/// The lengths of a body's bones, and what follows from them for a pose. Places are told against the root.
struct Skeleton {
    std::array<glm::vec3, BoneCount> Joints;  // each bone's place in its parent; the hips take theirs from the pose

    Placement Locate(const Pose& pose, Bone bone) const;

    /// Turns a bone, and all that hangs on it, about its own joint.
    void Turn(Pose& pose, Bone bone, glm::quat turn) const;

    /// Bends the limb that ends in this hand or foot so that wrist or ankle come as near to the target as they can.
    /// Elbow or knee stay on their side, and the hand or foot keeps looking the same way.
    void Reach(Pose& pose, Bone end, glm::vec3 target) const;

    /// Turns the arms that share of the way to where they hang beside an upright trunk.
    static void HangArms(Pose& pose, float share);
};

}  // namespace engine
