#include "engine/render/renderers/MeshRenderer.h"

#include "engine/scene/SceneObject.h"

namespace engine {

MeshRenderer& MeshRenderer::AddTo(SceneObject& object, std::shared_ptr<Mesh> mesh,
                                  std::shared_ptr<engine::Material> material) {
    return object.Add<MeshRenderer>([&](MeshRenderer& renderer) {
        renderer.SetSharedMesh(std::move(mesh));
        renderer.SetSharedMaterial(std::move(material));
    });
}

std::optional<Bounds> MeshRenderer::Prepare() {
    if (!_mesh) return std::nullopt;

    _shownMatrix = Transform().Shown().Matrix();
    const Bounds bounds = _mesh->Bounds().Transformed(_shownMatrix);
    _shownCenter = bounds.Center();
    return bounds;
}

void MeshRenderer::Draw(const RenderPass& pass) {
    const bool isFar = _meshFromAfar && glm::distance(pass.Eye, _shownCenter) * pass.ViewHeight > _viewHeightFromAfar;
    DrawSubMeshes(pass, isFar ? *_meshFromAfar : *_mesh, {});
}

void MeshRenderer::DrawSubMeshes(const RenderPass& pass, const Mesh& mesh, std::span<const glm::mat4> bones) const {
    ShaderVariant variant = pass.Variant;
    variant.Skinned = !bones.empty();
    for (std::size_t index = 0; index < mesh.SubMeshCount(); ++index) {
        pass.Device.Draw({mesh, MaterialToDraw(index, pass), index, _shownMatrix, &Properties, bones, variant,
                          _shownCenter, OneSidedFrom});
    }
}

}  // namespace engine
