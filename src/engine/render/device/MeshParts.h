#pragma once

#include "engine/render/Mesh.h"

namespace engine {

/// Whether something in this box may be visible in a picture. `toPicture` turns points of the box into points of the
/// picture.
bool IsInPicture(const Bounds& box, const glm::mat4& toPicture);

/// Divides the triangles of a mesh into short runs, each with its own box. A mesh may reach all round the camera; with
/// these boxes, only the runs in the picture have to be drawn.
class MeshParts {
public:
    MeshParts() = default;
    explicit MeshParts(const Mesh& mesh);

    /// The triangles of a sub-mesh, without the runs that lie outside the picture. `toPicture` turns points of the mesh
    /// into points of the picture.
    std::vector<SubMesh> InPicture(std::size_t subMesh, const glm::mat4& toPicture) const;

private:
    struct Part {
        std::size_t SubMesh;
        engine::SubMesh Run;
        Bounds Box;
    };

    std::vector<Part> _parts;
};

}  // namespace engine
