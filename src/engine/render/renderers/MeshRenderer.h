#pragma once

#include "engine/render/Mesh.h"
#include "engine/render/renderers/Renderer.h"

namespace engine {

/// Draws a mesh at its object.
class MeshRenderer : public Renderer {
public:
    /// Adds one to the object.
    static MeshRenderer& AddTo(SceneObject& object, std::shared_ptr<Mesh> mesh,
                               std::shared_ptr<engine::Material> material);

    const std::shared_ptr<Mesh>& SharedMesh() const { return _mesh; }
    virtual void SetSharedMesh(std::shared_ptr<Mesh> mesh) { _mesh = std::move(mesh); }

    /// A coarser mesh that is drawn where the picture shows more than so many metres from top to bottom.
    void SetMeshFromAfar(std::shared_ptr<Mesh> mesh, float viewHeight) {
        _meshFromAfar = std::move(mesh);
        _viewHeightFromAfar = viewHeight;
    }

    std::optional<Bounds> Prepare() override;
    void Draw(const RenderPass& pass) override;

protected:
    void DrawSubMeshes(const RenderPass& pass, const Mesh& mesh, std::span<const glm::mat4> bones) const;

    glm::vec3 _shownCenter{0};  // the middle of the box from Prepare

private:
    std::shared_ptr<Mesh> _mesh, _meshFromAfar;
    float _viewHeightFromAfar = 0;
    glm::mat4 _shownMatrix;
};

}  // namespace engine
