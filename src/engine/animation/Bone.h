#pragma once

#include <cstddef>
#include <cstdint>
#include <optional>
#include <string_view>

namespace engine {

/// The bones that an animator turns, parents before their children. The eyes are not among them: a face moves those.
enum class Bone : std::uint8_t {
    Hips,
    Spine,
    Chest,
    Neck,
    Head,

    LeftShoulder,
    LeftUpperArm,
    LeftLowerArm,
    LeftHand,
    LeftFingers,
    LeftFingerTips,
    LeftThumb,

    RightShoulder,
    RightUpperArm,
    RightLowerArm,
    RightHand,
    RightFingers,
    RightFingerTips,
    RightThumb,

    LeftUpperLeg,
    LeftLowerLeg,
    LeftFoot,
    LeftToes,

    RightUpperLeg,
    RightLowerLeg,
    RightFoot,
    RightToes,
};

inline constexpr std::size_t BoneCount = static_cast<std::size_t>(Bone::RightToes) + 1;

constexpr std::size_t IndexOf(Bone bone) {
    return static_cast<std::size_t>(bone);
}

/// The bone on which this one hangs; none for the hips, which hang on the skeleton's root.
std::optional<Bone> ParentOf(Bone bone);

/// "RightUpperArm": the enumerator, for messages.
std::string_view BoneName(Bone bone);

/// "upperarm.R": the bone's object in bodies and in pose files.
std::string_view NodeName(Bone bone);
std::optional<Bone> BoneOfNode(std::string_view nodeName);

}  // namespace engine
