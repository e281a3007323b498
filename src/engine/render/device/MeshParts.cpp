#include "engine/render/device/MeshParts.h"

#include <algorithm>
#include <glm/gtc/matrix_access.hpp>

namespace engine {
namespace {

constexpr std::uint32_t IndicesInAPart = 3 * 128;
constexpr float RoomToMove = 1.5f;  // metres by which a shader may move a vertex

}  // namespace

bool IsInPicture(const Bounds& box, const glm::mat4& toPicture) {
    for (int axis = 0; axis < 3; ++axis) {
        for (const float side : {-1.0f, 1.0f}) {
            const glm::vec4 plane = glm::row(toPicture, 3) + side * glm::row(toPicture, axis);
            const float reach = glm::dot(box.Extents(), glm::abs(glm::vec3(plane)));
            if (glm::dot(plane, glm::vec4(box.Center(), 1)) + reach < 0) return false;
        }
    }
    return true;
}

MeshParts::MeshParts(const Mesh& mesh) {
    const MeshData& data = mesh.Data();
    for (std::size_t i = 0; i < mesh.SubMeshCount(); ++i) {
        const SubMesh all = mesh.SubMeshAt(i);
        for (std::uint32_t start = 0; start < all.IndexCount; start += IndicesInAPart) {
            const SubMesh run{all.FirstIndex + start, std::min(IndicesInAPart, all.IndexCount - start)};
            const std::span indices(&data.Indices[run.FirstIndex], run.IndexCount);
            const glm::vec3 first = data.Positions[indices.front()];
            Bounds box{first, first};
            for (const std::uint32_t index : indices) box.Encapsulate(data.Positions[index]);
            _parts.push_back({i, run, {box.Min - RoomToMove, box.Max + RoomToMove}});
        }
    }
}

std::vector<SubMesh> MeshParts::InPicture(std::size_t subMesh, const glm::mat4& toPicture) const {
    std::vector<SubMesh> runs;
    for (const Part& part : _parts) {
        if (part.SubMesh != subMesh || !IsInPicture(part.Box, toPicture)) continue;

        if (!runs.empty() && runs.back().FirstIndex + runs.back().IndexCount == part.Run.FirstIndex) {
            runs.back().IndexCount += part.Run.IndexCount;
        } else {
            runs.push_back(part.Run);
        }
    }
    return runs;
}

}  // namespace engine
