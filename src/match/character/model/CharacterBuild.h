#pragma once

#include <glm/glm.hpp>
#include <vector>

#include "engine/base/Ref.h"

namespace engine {
class SceneObject;
}

/// How somebody's figure differs from the one that all models have. It is only drawn: steps, strokes and reach are the
/// same for everybody.
struct CharacterBuild {
    float Height = 1;     // factor; the head keeps its size
    float Shoulders = 0;  // centimetres by which each is farther out
    float Weight = 0;     // from -1, a thin one, to 1
    float Legs = 0;       // how strong they are besides, from -1 to 1

    /// The bind poses that draw any mesh on these bones in this build; `plain` are those of the meshes.
    std::vector<glm::mat4> BindPoses(const std::vector<engine::Ref<engine::SceneObject>>& bones,
                                     const std::vector<glm::mat4>& plain) const;

    template <class V> static void Fields(V& v) {
        v("Height", &CharacterBuild::Height);
        v("Shoulders", &CharacterBuild::Shoulders);
        v("Weight", &CharacterBuild::Weight);
        v("Legs", &CharacterBuild::Legs);
    }
};
