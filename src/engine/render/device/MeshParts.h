#pragma once

#include "engine/render/Mesh.h"

namespace engine {

/// Whether something in the box may be in a picture, to whose space `toPicture` leads.
bool IsInPicture(const Bounds& box, const glm::mat4& toPicture);

/// A mesh's triangles in short runs, in their order, each with its box: one mesh may reach all round the camera, and
/// what is outside the picture need not be worked out.
class MeshParts {
public:
    MeshParts() = default;
    explicit MeshParts(const Mesh& mesh);

    /// The triangles of a sub-mesh without the runs that are out of the picture. `toPicture` leads from the mesh's
    /// space to the picture's.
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
