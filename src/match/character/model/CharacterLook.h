#pragma once

#include <memory>

#include "engine/math/Color.h"
#include "match/character/model/CharacterBuild.h"

namespace engine {
class Mesh;
}

/// What makes a person of a head. CharacterResourcesLoader::GetLook gives it, and CharacterBody shows it.
struct CharacterLook {
    std::shared_ptr<engine::Mesh> Hair;  // with glasses, cap or headband
    engine::Color SkinTone, HairColor;
    float Beard = 0;  // 0 to 1
    CharacterBuild Build;
};
