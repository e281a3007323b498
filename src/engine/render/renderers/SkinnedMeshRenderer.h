#pragma once

#include "engine/base/Ref.h"
#include "engine/render/renderers/MeshRenderer.h"

namespace engine {

/// Draws a mesh that follows bones and blend shapes. With bones it is wherever they are shown; its own object's
/// place plays no part.
class SkinnedMeshRenderer : public MeshRenderer {
public:
    static constexpr float FullWeight = 100;

    SkinnedMeshRenderer() { CastsShadows = true; }

    /// In the order of the mesh's bind poses. While one of them is gone, nothing is drawn.
    std::vector<Ref<SceneObject>> Bones;
    Ref<SceneObject> RootBone;

    /// In place of the mesh's own, to draw it stouter or slimmer about the same bones.
    std::vector<glm::mat4> BindPoses;

    void SetSharedMesh(std::shared_ptr<Mesh> mesh) override;

    /// Clamped to 0..FullWeight. A shape that the mesh lacks is passed over and reads 0.
    void SetBlendShapeWeight(std::size_t shape, float weight);
    float BlendShapeWeight(std::size_t shape) const { return shape < _weights.size() ? _weights[shape] : 0; }

    std::optional<Bounds> Prepare() override;
    void Draw(const RenderPass& pass) override;

private:
    void MixShapes();
    void MeasureBoneReach();

    std::vector<float> _weights;
    std::optional<Mesh> _mixed;  // none while all weights are 0
    bool _areWeightsNew = false;

    std::vector<glm::mat4> _shownBones;
    std::vector<std::optional<Bounds>> _boneReach;  // around the vertices that each bone carries, in the mesh's space
};

}  // namespace engine
