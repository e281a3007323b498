/*
 * Builds the ground quad, the cube and the sphere about the origin, each on its first request, and
 * hands out that same mesh afterwards. Quad and cube are put together by AddSquare, while the
 * sphere is a grid of rings and sides.
 */
#include "engine/render/Shapes.h"

namespace engine::Shapes {
namespace {

/// Seen from the front, `right` points right and `up` up.
void AddSquare(MeshData& mesh, glm::vec3 center, glm::vec3 right, glm::vec3 up) {
    // Indices are counted from here, so squares can be added to a mesh that already has some.
    const auto first = static_cast<std::uint32_t>(mesh.Positions.size());
    for (const glm::vec2& uv : {glm::vec2(0, 0), glm::vec2(0, 1), glm::vec2(1, 1), glm::vec2(1, 0)}) {
        mesh.Positions.push_back(center + right * (uv.x - 0.5f) + up * (uv.y - 0.5f));
        mesh.Normals.push_back(glm::cross(up, right));
        mesh.Uvs.push_back(uv);
    }
    // Corners go lower left, upper left, upper right, lower right, so both triangles run clockwise
    // seen from the front.
    for (const std::uint32_t corner : {0, 1, 2, 0, 2, 3}) mesh.Indices.push_back(first + corner);
}

MeshData MakeGroundQuad() {
    MeshData mesh;
    AddSquare(mesh, {}, Direction::Right, Direction::Forward);
    return mesh;
}

MeshData MakeCube() {
    MeshData mesh;
    const glm::mat3 axes(1);
    for (int axis = 0; axis < 3; ++axis) {
        for (const float side : {-1.0f, 1.0f}) {
            // Flipping right flips the normal too, which gives the opposite face: axis 0 makes the
            // faces at +z and -z.
            const glm::vec3 right = axes[axis] * side;
            const glm::vec3 up = axes[(axis + 1) % 3];
            AddSquare(mesh, glm::cross(up, right) / 2.0f, right, up);
        }
    }
    return mesh;
}

MeshData MakeSphere() {
    constexpr std::uint32_t Sides = 20, Rings = 12;
    MeshData mesh;
    for (std::uint32_t ring = 0; ring <= Rings; ++ring) {
        // The last side lies on the first but has u = 1 instead of 0, so the seam needs its own
        // vertices: 13 * 21 = 273 in all.
        for (std::uint32_t side = 0; side <= Sides; ++side) {
            const glm::vec2 uv = glm::vec2(side, ring) / glm::vec2(Sides, Rings);
            const glm::vec3 normal = Euler({90 - 180 * uv.y, -360 * uv.x, 0}) * Direction::Forward;
            const auto here = static_cast<std::uint32_t>(mesh.Positions.size());
            mesh.Positions.push_back(normal / 2.0f);
            mesh.Normals.push_back(normal);
            mesh.Uvs.push_back(uv);
            // Vertices on the last ring or side have no neighbour beyond them, so they start no
            // quad.
            if (ring == Rings || side == Sides) continue;

            // A ring has 21 vertices, so the same side of the next ring is 21 further on.
            const std::uint32_t above = here + Sides + 1;
            mesh.Indices.insert(mesh.Indices.end(), {here, above, above + 1, here, above + 1, here + 1});
        }
    }
    return mesh;
}

}  // namespace

const std::shared_ptr<Mesh>& GroundQuad() {
    static const auto mesh = std::make_shared<Mesh>(MakeGroundQuad());
    return mesh;
}

const std::shared_ptr<Mesh>& Cube() {
    static const auto mesh = std::make_shared<Mesh>(MakeCube());
    return mesh;
}

const std::shared_ptr<Mesh>& Sphere() {
    static const auto mesh = std::make_shared<Mesh>(MakeSphere());
    return mesh;
}

}  // namespace engine::Shapes
