#include "presentation/camera/FaceView.h"

#include <algorithm>
#include <cmath>

#include "engine/animation/Animator.h"
#include "engine/animation/Bone.h"
#include "engine/math/Math.h"
#include "match/character/model/BaseCharacter.h"
#include "match/character/model/CharacterBody.h"

namespace {

// From the court's centre, in metres: nothing stands nearer but the umpire and the benches.
constexpr float FreeHalfWidth = 9, FreeHalfLength = 20.5f;

}  // namespace

float FaceView::GazeOf(const BaseCharacter& character) {
    const engine::Transform& head = character.Body()->Animator().BoneTransform(engine::Bone::Head);
    const glm::vec3 gaze = head.ShownRotation() * engine::Direction::Forward;
    return std::atan2(gaze.x, gaze.z) * engine::Rad2Deg;
}

glm::vec3 FaceView::PlaceFor(glm::vec3 character, float gaze, glm::vec3 offset) {
    const float reach = glm::length(glm::vec2(offset.x, offset.z));
    const glm::vec3 wanted = engine::Euler(0, gaze, 0) * offset;
    const float x = std::clamp(character.x + wanted.x, -FreeHalfWidth, FreeHalfWidth) - character.x;
    const float z = std::copysign(std::sqrt(std::max(reach * reach - x * x, 0.0f)), wanted.z);
    return {character.x + x, character.y + offset.y, std::clamp(character.z + z, -FreeHalfLength, FreeHalfLength)};
}
