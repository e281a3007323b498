#pragma once

#include "engine/render/Mesh.h"

namespace engine {

/// A mesh's triangles over the same vertices, with those within a cell of a few centimetres taken as one: a third as
/// many, for its shadow and for where it is so far away that a cell is smaller than a pixel.
struct CoarseTriangles {
    static constexpr float CellSize = 0.025f;  // metres

    std::vector<std::uint32_t> Indices;
    std::vector<SubMesh> SubMeshes;

    static CoarseTriangles Of(const Mesh& mesh);
};

}  // namespace engine
