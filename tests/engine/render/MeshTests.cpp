#include <gtest/gtest.h>

#include "engine/render/Shapes.h"

using namespace engine;

TEST(Mesh, CombiningKeepsEveryValueWithItsVertex) {
    const Mesh plain({.Positions = {{0, 0, 0}, {0, 1, 0}, {1, 0, 0}}, .Indices = {0, 1, 2}});
    Mesh red = plain;
    red.Edit().Colors.assign(3, {255, 0, 0});
    red.Edit().Positions[2].x = 5;

    const std::array<const Mesh*, 3> parts{&plain, &red, &plain};
    const Mesh apart = Mesh::Combine(parts, Mesh::SubMeshes::KeepApart);
    EXPECT_EQ(apart.Data().Indices, (std::vector<std::uint32_t>{0, 1, 2, 3, 4, 5, 6, 7, 8}));
    EXPECT_EQ(apart.SubMeshAt(2).FirstIndex, 6u);
    EXPECT_EQ(apart.Data().Colors.at(2), (Color32{255, 255, 255}));
    EXPECT_EQ(apart.Data().Colors.at(3), (Color32{255, 0, 0}));
    EXPECT_EQ(apart.Data().Colors.at(8), (Color32{255, 255, 255}));
    EXPECT_TRUE(apart.Data().Normals.empty());
    EXPECT_EQ(apart.Bounds().Max, glm::vec3(5, 1, 0));

    EXPECT_EQ(Mesh::Combine(parts, Mesh::SubMeshes::Merge).SubMeshAt(0).IndexCount, 9u);
}

TEST(Mesh, ThePlainShapesFaceOutwards) {
    for (const auto& shape : {Shapes::GroundQuad(), Shapes::Cube(), Shapes::Sphere()}) {
        Mesh byWinding = *shape;
        byWinding.RecalculateNormals();
        const MeshData& data = shape->Data();
        for (std::size_t i = 0; i < data.Positions.size(); ++i) {
            const bool isPole = std::abs(data.Positions[i].y) > 0.499f && shape == Shapes::Sphere();
            if (isPole) continue;

            EXPECT_GT(glm::dot(byWinding.Data().Normals[i], data.Normals[i]), 0.9f) << i;
            EXPECT_GE(glm::dot(data.Positions[i], data.Normals[i]), 0) << i;
        }
    }
}
