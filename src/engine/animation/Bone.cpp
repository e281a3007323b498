/*
 * Answers questions about the skeleton's bones from one constant table. A bone's number is its
 * row, so parent and names are read directly, while the way back from a node name is a search
 * through the rows.
 */
#include "engine/animation/Bone.h"

#include <iterator>

namespace engine {
namespace {

struct BoneFacts {
    std::string_view Name;
    std::string_view Node;
    std::optional<Bone> Parent;
};

// The rows must stand in the order of the enumerators. Two swapped rows would still compile and
// give both bones the wrong names and parents.
constexpr BoneFacts Facts[] = {
    {"Hips", "hips", std::nullopt},
    {"Spine", "spine", Bone::Hips},
    {"Chest", "chest", Bone::Spine},
    {"Neck", "neck", Bone::Chest},
    {"Head", "head", Bone::Neck},
    {"LeftShoulder", "clavicle.L", Bone::Chest},
    {"LeftUpperArm", "upperarm.L", Bone::LeftShoulder},
    {"LeftLowerArm", "forearm.L", Bone::LeftUpperArm},
    {"LeftHand", "hand.L", Bone::LeftLowerArm},
    {"LeftFingers", "finger_a.L", Bone::LeftHand},
    {"LeftFingerTips", "finger_b.L", Bone::LeftFingers},
    {"LeftThumb", "thumb.L", Bone::LeftHand},
    {"RightShoulder", "clavicle.R", Bone::Chest},
    {"RightUpperArm", "upperarm.R", Bone::RightShoulder},
    {"RightLowerArm", "forearm.R", Bone::RightUpperArm},
    {"RightHand", "hand.R", Bone::RightLowerArm},
    {"RightFingers", "finger_a.R", Bone::RightHand},
    {"RightFingerTips", "finger_b.R", Bone::RightFingers},
    {"RightThumb", "thumb.R", Bone::RightHand},
    {"LeftUpperLeg", "thigh.L", Bone::Hips},
    {"LeftLowerLeg", "shin.L", Bone::LeftUpperLeg},
    {"LeftFoot", "foot.L", Bone::LeftLowerLeg},
    {"LeftToes", "toe.L", Bone::LeftFoot},
    {"RightUpperLeg", "thigh.R", Bone::Hips},
    {"RightLowerLeg", "shin.R", Bone::RightUpperLeg},
    {"RightFoot", "foot.R", Bone::RightLowerLeg},
    {"RightToes", "toe.R", Bone::RightFoot},
};
// Catches a bone added without its row, or the reverse, but checks the count alone and not the
// order.
static_assert(std::size(Facts) == BoneCount);

}  // namespace

std::optional<Bone> ParentOf(Bone bone) {
    return Facts[IndexOf(bone)].Parent;
}

std::string_view BoneName(Bone bone) {
    return Facts[IndexOf(bone)].Name;
}

std::string_view NodeName(Bone bone) {
    return Facts[IndexOf(bone)].Node;
}

std::optional<Bone> BoneOfNode(std::string_view nodeName) {
    for (std::size_t i = 0; i < BoneCount; ++i) {
        if (Facts[i].Node == nodeName) return static_cast<Bone>(i);
    }
    // A node that is no bone in the table is an ordinary answer here, not an error.
    return std::nullopt;
}

}  // namespace engine
