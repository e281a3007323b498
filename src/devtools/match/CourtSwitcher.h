#pragma once

#include <memory>
#include <vector>

#include "engine/render/renderers/Renderer.h"

/// For developers: tries one material after the other on the court.
class CourtSwitcher : public engine::Component {
public:
    /// Must hold at least one.
    std::vector<std::shared_ptr<engine::Material>> Materials;
    std::vector<engine::Ref<engine::Renderer>> TargetCourtMeshes;

    void NextCourt() {
        if (_index >= Materials.size()) _index = 0;
        for (const auto& mesh : TargetCourtMeshes) mesh->SetSharedMaterial(Materials.at(_index));
        ++_index;
    }

private:
    std::size_t _index = 0;
};
