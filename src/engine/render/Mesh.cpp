#include "engine/render/Mesh.h"

namespace engine {
namespace {

/// Appends one list of vertex values of a part whose vertices start at `first` and end at `end`.
template <class T>
void AppendValues(std::vector<T>& all, const std::vector<T>& part, std::size_t first, std::size_t end, T filler = {}) {
    if (all.empty() && part.empty()) return;

    all.resize(first, filler);
    all.insert(all.end(), part.begin(), part.end());
    all.resize(end, filler);
}

void AppendVertices(MeshData& all, const MeshData& part) {
    const std::size_t first = all.Positions.size();
    const std::size_t end = first + part.Positions.size();
    AppendValues(all.Positions, part.Positions, first, end);
    AppendValues(all.Normals, part.Normals, first, end);
    AppendValues(all.Uvs, part.Uvs, first, end);
    AppendValues(all.Uvs2, part.Uvs2, first, end);
    AppendValues(all.Colors, part.Colors, first, end, Color32{255, 255, 255});
    AppendValues(all.BoneWeights, part.BoneWeights, first, end, {.Weights = {1, 0, 0, 0}});
}

}  // namespace

Mesh::Mesh(MeshData data) : _data(std::move(data)) {
    RecalculateBounds();
}

Mesh Mesh::Combine(std::span<const Mesh* const> parts, SubMeshes subMeshes) {
    MeshData all;
    for (const Mesh* part : parts) {
        const auto firstVertex = static_cast<std::uint32_t>(all.Positions.size());
        const auto firstIndex = static_cast<std::uint32_t>(all.Indices.size());
        AppendVertices(all, part->_data);
        for (const std::uint32_t index : part->_data.Indices) all.Indices.push_back(firstVertex + index);

        if (subMeshes == SubMeshes::Merge) continue;
        for (std::size_t i = 0; i < part->SubMeshCount(); ++i) {
            const SubMesh run = part->SubMeshAt(i);
            all.SubMeshes.push_back({firstIndex + run.FirstIndex, run.IndexCount});
        }
    }
    return Mesh(std::move(all));
}

MeshData& Mesh::Edit() {
    _isUploaded = false;
    return _data;
}

SubMesh Mesh::SubMeshAt(std::size_t index) const {
    if (_data.SubMeshes.empty()) return {0, static_cast<std::uint32_t>(_data.Indices.size())};
    return _data.SubMeshes.at(index);
}

void Mesh::RecalculateBounds() {
    const glm::vec3 first = _data.Positions.empty() ? glm::vec3() : _data.Positions.front();
    _bounds = {first, first};
    for (const glm::vec3& position : _data.Positions) _bounds.Encapsulate(position);
}

void Mesh::RecalculateNormals() {
    MeshData& data = Edit();
    data.Normals.assign(data.Positions.size(), {});
    for (std::size_t first = 0; first + 2 < data.Indices.size(); first += 3) {
        const std::span corners(&data.Indices[first], 3);
        const glm::vec3 a = data.Positions.at(corners[0]);
        const glm::vec3 normal = glm::cross(data.Positions.at(corners[1]) - a, data.Positions.at(corners[2]) - a);
        for (const std::uint32_t corner : corners) data.Normals[corner] += normal;
    }
    for (glm::vec3& normal : data.Normals) {
        if (const float length = glm::length(normal); length > 0) normal /= length;
    }
}

}  // namespace engine
