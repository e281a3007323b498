#pragma once

#include "engine/scene/Component.h"

namespace engine {
class SkinnedMeshRenderer;
}

/// Merges the skinned meshes below its object into one, which that object then draws. The parts are destroyed, so the
/// way back is a new body: BaseCharacter::SplitBody.
class SkinnedMeshCombiner : public engine::Component {
public:
    /// A developer's switch: the textures go into one atlas as well, and the whole is one draw.
    static inline bool bCombineMaterials = false;

    /// Blend shapes are not merged: leave out the part that has them.
    void Combine(const engine::SkinnedMeshRenderer* excluded);
};
