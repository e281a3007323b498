#pragma once

#include <limits>
#include <memory>
#include <vector>

#include "engine/math/Bounds.h"
#include "engine/render/Material.h"
#include "engine/render/device/Graphics.h"
#include "engine/scene/Component.h"

namespace engine {

/// One camera's picture or one shadow map in the making.
struct RenderPass {
    Graphics& Device;
    glm::vec3 Eye;
    ShaderVariant Variant;
    const engine::Material* Replacement = nullptr;  // in place of every renderer's own
    std::span<const PixelRect> ShadowAreas;         // where on the target a shadow may fall
    float ViewHeight = 0;                           // what is seen from top to bottom at a distance of 1
};

/// What shows its object to the cameras while it is enabled, always in the shown pose. Where no picture is made it
/// costs nothing.
class Renderer : public Component {
public:
    /// Only what moves casts shadows: those of the scenery are baked.
    bool CastsShadows = false;

    /// From this distance in metres on, nobody can see the triangles from behind, although the shader draws both sides.
    /// Leaving the back sides out saves a software rasteriser half of the triangles.
    float OneSidedFrom = std::numeric_limits<float>::infinity();

    /// Values that win over those of the materials, for this renderer alone.
    PropertyBlock Properties;

    /// For writing: at the first call this renderer gets a copy of its own. Throws when it has no such material.
    engine::Material& Material(std::size_t index = 0);

    /// Never copies, so a change shows on all who share it. None when there is no such material.
    std::shared_ptr<engine::Material> SharedMaterial(std::size_t index = 0) const;
    std::vector<std::shared_ptr<engine::Material>> SharedMaterials() const;

    /// One for each sub-mesh. What has none is drawn magenta.
    void SetSharedMaterials(const std::vector<std::shared_ptr<engine::Material>>& materials);
    void SetSharedMaterial(std::shared_ptr<engine::Material> material) { SetSharedMaterials({std::move(material)}); }

    /// Those of the first material's shader.
    RenderQueue Queue() const { return MaterialToDraw(0).Shader().State().Queue; }
    bool ReadsShadows() const { return MaterialToDraw(0).Shader().ReadsShadows(); }

    /// Called before a picture: takes the shown pose, and gives the world's box around it. None draws nothing.
    virtual std::optional<Bounds> Prepare() = 0;
    virtual void Draw(const RenderPass& pass) = 0;

    /// All enabled renderers, in the order in which they were enabled.
    static const std::vector<Renderer*>& All();

protected:
    void OnEnable() override;
    void OnDisable() override;

    const engine::Material& MaterialToDraw(std::size_t index, const RenderPass& pass) const {
        return pass.Replacement ? *pass.Replacement : MaterialToDraw(index);
    }

private:
    struct Slot {
        std::shared_ptr<engine::Material> Material;
        bool IsOwn = false;
    };

    const engine::Material& MaterialToDraw(std::size_t index) const;

    std::vector<Slot> _slots;
};

}  // namespace engine
