#include "match/character/animation/IKShotParams.h"

#include "engine/base/Format.h"
#include "engine/formats/Json.h"
#include "engine/storage/Resources.h"

namespace {

IKShotParams ReadSet(const engine::Json& row) {
    const auto range = row["range"].As<glm::vec2>();
    return {.IsUpperShotBlend = row["upper"].As(false),
            .ShotMovement = row["swing"].As(MovementState::None),
            .RightHandRotation = row["hand"].As<glm::vec3>(),
            .RightLowerArmRotation = row["lowerArm"].As<glm::vec3>(),
            .RightUpperArmRotation = row["upperArm"].As<glm::vec3>(),
            .RightShoulderRotation = row["shoulder"].As<glm::vec3>(),
            .ChestRotation = row["chest"].As<glm::vec3>(),
            .SpineRotation = row["spine"].As<glm::vec3>(),
            .IKAmountCurve = engine::Curve::Linear(row["curve"].As<std::vector<glm::vec2>>()),
            .ShotHeightRange = {range.x, range.y}};
}

std::vector<IKShotParams> ReadSets() {
    const auto file = engine::Resources::Load<engine::Json>("animation/shot_ik");
    if (!file) throw engine::Exception("The asset 'animation/shot_ik' is missing");

    std::vector<IKShotParams> sets;
    for (const engine::Json& row : file->Items()) sets.push_back(ReadSet(row));
    return sets;
}

}  // namespace

glm::vec3 IKShotParams::GetRotationAmountForBone(engine::Bone bone) const {
    switch (bone) {
        case engine::Bone::Spine: return SpineRotation;
        case engine::Bone::Chest: return ChestRotation;
        case engine::Bone::RightShoulder: return RightShoulderRotation;
        case engine::Bone::RightUpperArm: return RightUpperArmRotation;
        case engine::Bone::RightLowerArm: return RightLowerArmRotation;
        case engine::Bone::RightHand: return RightHandRotation;
        default: throw engine::Exception(engine::Format("Unsupported HUman Bone: {0}", engine::BoneName(bone)));
    }
}

const std::vector<IKShotParams>& IKShotParams::All() {
    static const std::vector<IKShotParams> sets = ReadSets();
    return sets;
}
