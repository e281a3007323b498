#pragma once

#include <cstdint>
#include <glm/glm.hpp>
#include <glm/gtc/type_precision.hpp>
#include <span>
#include <string>
#include <vector>

#include "engine/math/Bounds.h"
#include "engine/math/Color.h"
#include "engine/render/device/DeviceCopy.h"

namespace engine {

/// The four bones that carry a vertex, as places in the renderer's bone list. The weights add up to 1.
struct BoneWeight {
    glm::u8vec4 Bones;
    glm::vec4 Weights;
};

/// A run of indices that is drawn with one material.
struct SubMesh {
    std::uint32_t FirstIndex = 0;
    std::uint32_t IndexCount = 0;
};

/// How far every vertex has moved when the shape has its full weight.
struct BlendShape {
    std::string Name;
    std::vector<glm::vec3> Positions;
    std::vector<glm::vec3> Normals;  // may be empty
};

/// Every list of vertex values is either empty or as long as Positions.
struct MeshData {
    std::vector<glm::vec3> Positions;
    std::vector<glm::vec3> Normals;
    std::vector<glm::vec2> Uvs;
    std::vector<glm::vec2> Uvs2;
    std::vector<Color32> Colors;  // display colours; none draws white
    std::vector<BoneWeight> BoneWeights;
    std::vector<glm::mat4> BindPoses;    // for each bone: from the mesh's space into the bone's
    std::vector<std::uint32_t> Indices;  // triangles, clockwise when seen from the front
    std::vector<SubMesh> SubMeshes;      // none: all indices are one
    std::vector<BlendShape> BlendShapes;
};

/// Triangles that stay readable and writable; the graphics device follows at the next draw. Renderers share a mesh
/// through a shared_ptr, and whoever wants one of his own copies it.
class Mesh {
public:
    enum class SubMeshes { KeepApart, Merge };

    Mesh() = default;
    explicit Mesh(MeshData data);

    /// The parts one after the other, as they are: bone numbers are not mapped; bind poses and blend shapes are left
    /// out. What only some parts have is filled up for the others.
    static Mesh Combine(std::span<const Mesh* const> parts, SubMeshes subMeshes);

    const MeshData& Data() const { return _data; }

    /// For writing. Ask again for every change: the call is what tells the device.
    MeshData& Edit();

    std::size_t VertexCount() const { return _data.Positions.size(); }
    std::size_t TriangleCount() const { return _data.Indices.size() / 3; }
    std::size_t SubMeshCount() const { return std::max<std::size_t>(_data.SubMeshes.size(), 1); }
    SubMesh SubMeshAt(std::size_t index) const;

    /// As of the construction or the last RecalculateBounds. What lies outside the camera's view by them is not drawn.
    const engine::Bounds& Bounds() const { return _bounds; }
    void RecalculateBounds();

    /// Every vertex gets the mean normal of the triangles that use it, the larger ones counting more.
    void RecalculateNormals();

private:
    friend class GlGraphics;

    MeshData _data;
    engine::Bounds _bounds;
    mutable bool _isUploaded = false;
    mutable DeviceCopy _deviceCopy;
};

}  // namespace engine
