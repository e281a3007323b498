#pragma once

#include <vector>

#include "engine/scene/Component.h"

namespace Outlining {

/// Marks its object, with all below it, for the camera's outline and highlighting effects. What is baked into the
/// scenery is marked through a mesh of its shape on a layer that no camera draws.
class Highlighter : public engine::Component {
public:
    static constexpr int HighlighterLayer = 7;

    /// All highlighters that are enabled.
    static inline std::vector<Highlighter*> AllInstances;

    /// Needed for a renderer that came after the highlighter was enabled.
    void RefreshRenderers();

    /// Moves the renderers to the layer that the mask is drawn from, and back to where each was.
    void Activate();
    void Deactivate();

protected:
    void OnEnable() override;
    void OnDisable() override;

private:
    struct RendererInfo {
        engine::Ref<engine::Component> Renderer;
        int Layer = 0;
    };

    std::vector<RendererInfo> _renderers;
};

}  // namespace Outlining
