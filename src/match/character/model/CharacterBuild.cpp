#include "match/character/model/CharacterBuild.h"

#include <algorithm>
#include <string_view>

#include "engine/math/Math.h"
#include "engine/scene/SceneObject.h"

namespace {

/// How much broader, and how much deeper, a part of the trunk is for each unit of weight.
struct Girth {
    std::string_view Bone;
    float Broader, Deeper;
};
constexpr Girth Trunk[] = {
    {"hips", 0.10f, 0.14f},     {"skirt", 0.10f, 0.14f}, {"spine", 0.17f, 0.28f},
    {"clavicle", 0.05f, 0.12f}, {"chest", 0.05f, 0.16f}, {"neck", 0.10f, 0.10f},
};

/// How much thicker a limb is for each unit of weight, and of strong legs.
struct Thickness {
    std::string_view Bone, Next;
    float OfWeight, OfLegs;
};
constexpr Thickness Limbs[] = {
    {"upperarm", "forearm", 0.18f, 0},
    {"forearm", "hand", 0.10f, 0},
    {"thigh", "shin", 0.13f, 0.12f},
    {"shin", "foot", 0.09f, 0.16f},
};

constexpr float ShoulderJoint = 0.178f;  // metres from the middle

glm::mat4 About(glm::vec3 fixedPoint, const glm::mat3& change) {
    glm::mat4 matrix(change);
    matrix[3] = glm::vec4(fixedPoint - change * fixedPoint, 1);
    return matrix;
}

}  // namespace

std::vector<glm::mat4> CharacterBuild::BindPoses(const std::vector<engine::Ref<engine::SceneObject>>& bones,
                                                 const std::vector<glm::mat4>& plain) const {
    const auto jointOf = [&](std::string_view name) {
        const auto bone = std::ranges::find_if(bones, [&](const auto& other) { return other->Name == name; });
        return glm::vec3(glm::inverse(plain.at(bone - bones.begin()))[3]);
    };
    const float shoulders = Shoulders / 100;  // in metres

    std::vector<glm::mat4> poses = plain;
    for (std::size_t i = 0; i < bones.size(); ++i) {
        const std::string_view name = bones[i]->Name;
        const glm::vec3 joint = jointOf(name);
        if (name == "head" || name == "hair" || name.starts_with("eye")) {
            poses[i] *= About(jointOf("head"), glm::mat3(1 / Height));
        }
        for (const Girth& part : Trunk) {
            if (!name.starts_with(part.Bone)) continue;
            const bool isChest = part.Bone == "chest" || part.Bone == "clavicle";
            const float broader = 1 + part.Broader * Weight + (isChest ? shoulders / ShoulderJoint : 0);
            const glm::vec3 middle = jointOf(name.starts_with("skirt") ? "hips" : name);
            const float deeper = 1 + part.Deeper * Weight;
            poses[i] *= About({0, middle.y, middle.z}, glm::mat3(broader, 0, 0, 0, 1, 0, 0, 0, deeper));
        }
        for (const Thickness& limb : Limbs) {
            if (!name.starts_with(limb.Bone)) continue;
            const glm::vec3 way = jointOf(std::string(limb.Next) + std::string(name.substr(name.find('.')))) - joint;
            const glm::vec3 along = engine::Normalize(way);
            const float thicker = 1 + limb.OfWeight * Weight + limb.OfLegs * Legs;
            glm::mat4 change = About(joint, glm::mat3(thicker) + glm::outerProduct(along, along) * (1 - thicker));
            if (limb.Bone == "upperarm") {  // its upper end goes along with the shoulder, and the elbow stays
                const glm::vec3 outwards{joint.x > 0 ? 1 : -1, 0, 0};
                const glm::vec3 aside = engine::Normalize(outwards - along * glm::dot(outwards, along)) * shoulders;
                change = About(joint + way, glm::mat3(1) - glm::outerProduct(aside, along) / glm::length(way)) * change;
            }
            poses[i] *= change;
        }
    }
    return poses;
}
