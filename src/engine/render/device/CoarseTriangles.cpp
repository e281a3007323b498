/*
 * Thins out a mesh by letting all vertices of a grid cell with the same mask fall together.
 * FirstInCell names one vertex to stand for each, and Of rewrites the triangles with these. The
 * result indexes the mesh's own vertices, so none are added or moved.
 */
#include "engine/render/device/CoarseTriangles.h"

#include <map>
#include <tuple>

namespace engine {
namespace {

/// For each vertex, the first vertex in the same cell that also has the same colours in the pattern mask.
std::vector<std::uint32_t> FirstInCell(const MeshData& data) {
    std::map<std::tuple<int, int, int, float, float>, std::uint32_t> cells;
    std::vector<std::uint32_t> first;
    for (std::uint32_t vertex = 0; vertex < data.Positions.size(); ++vertex) {
        // Rounds down, not towards zero, so that -0.4 and 0.4 cells land in -1 and 0 and not in
        // one double-width cell.
        const glm::ivec3 cell = glm::floor(data.Positions[vertex] / CoarseTriangles::CellSize);
        const glm::vec2 mask = data.Uvs2.empty() ? glm::vec2() : glm::round(data.Uvs2[vertex]);
        // An existing entry is left as it is, so the lowest vertex number stands for the cell.
        first.push_back(cells.try_emplace({cell.x, cell.y, cell.z, mask.x, mask.y}, vertex).first->second);
    }
    return first;
}

}  // namespace

CoarseTriangles CoarseTriangles::Of(const Mesh& mesh) {
    const std::vector<std::uint32_t> first = FirstInCell(mesh.Data());
    CoarseTriangles coarse;
    for (std::size_t i = 0; i < mesh.SubMeshCount(); ++i) {
        const SubMesh run = mesh.SubMeshAt(i);
        const auto start = static_cast<std::uint32_t>(coarse.Indices.size());
        for (std::uint32_t place = run.FirstIndex; place + 2 < run.FirstIndex + run.IndexCount; place += 3) {
            const std::uint32_t a = first[mesh.Data().Indices[place]];
            const std::uint32_t b = first[mesh.Data().Indices[place + 1]];
            const std::uint32_t c = first[mesh.Data().Indices[place + 2]];
            // With two corners in one, the triangle has no surface left.
            if (a != b && b != c && c != a) coarse.Indices.insert(coarse.Indices.end(), {a, b, c});
        }
        // Added even when no triangle is left, so that the numbering stays that of the mesh.
        coarse.SubMeshes.push_back({start, static_cast<std::uint32_t>(coarse.Indices.size()) - start});
    }
    return coarse;
}

}  // namespace engine
