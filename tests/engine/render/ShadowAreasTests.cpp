#include "engine/render/ShadowAreas.h"

#include <gtest/gtest.h>

#include <glm/ext/matrix_clip_space.hpp>

#include "engine/render/device/CoarseTriangles.h"

using namespace engine;

TEST(ShadowAreas, AreasAreJoinedWhereTheyTouchAndReachAsFarAsTheirBoxes) {
    const glm::mat4 ahead = glm::perspectiveLH_NO(glm::half_pi<float>(), 1.0f, 0.1f, 100.0f);
    const Bounds left = Bounds::Around({-5, 0, 10}, {1.8f, 1.8f, 0}),
                 nearLeft = Bounds::Around({-4, 0, 10}, {1.8f, 1.8f, 0});
    const Bounds right = Bounds::Around({5, 0, 10}, {1.8f, 1.8f, 0});
    const Bounds behind = Bounds::Around({0, 0, -5}, {2, 2, 2}), around = Bounds::Around({0, 0, 0}, {2, 2, 2});
    const Bounds aside = Bounds::Around({50, 0, 10}, {2, 2, 2});
    const PixelRect all{0, 0, 100, 100}, rightArea{70, 45, 10, 10};

    const struct {
        std::vector<Bounds> boxes;
        std::vector<PixelRect> areas;
    } cases[] = {{{right}, {rightArea}},
                 {{left, right}, {{20, 45, 10, 10}, rightArea}},
                 {{left, right, nearLeft}, {rightArea, {20, 45, 15, 10}}},
                 {{behind, aside}, {}},
                 {{right, around}, {all}}};
    for (const auto& c : cases) {
        SCOPED_TRACE(&c - cases);
        EXPECT_EQ(AreasAround(c.boxes, ahead, {100, 100}), c.areas);
    }
}

TEST(CoarseTriangles, KeepTheFormOfABodyAndLeaveOutWhatIsSmall) {
    MeshData cloth;  // a metre square, with a corner every centimetre
    constexpr std::uint32_t Side = 101;
    for (std::uint32_t i = 0; i < Side * Side; ++i) {
        cloth.Positions.emplace_back(static_cast<float>(i % Side) / 100, static_cast<float>(i / Side) / 100, 0);
        if (i % Side == 0 || i < Side) continue;
        cloth.Indices.insert(cloth.Indices.end(), {i, i - 1, i - Side, i - 1, i - Side - 1, i - Side});
    }
    const Mesh mesh(std::move(cloth));
    const CoarseTriangles coarse = CoarseTriangles::Of(mesh);

    float area = 0;
    for (std::size_t i = 0; i < coarse.Indices.size(); i += 3) {
        const auto corner = [&](std::size_t place) { return mesh.Data().Positions[coarse.Indices[i + place]]; };
        area += glm::length(glm::cross(corner(1) - corner(0), corner(2) - corner(0))) / 2;
    }
    EXPECT_NEAR(area, 1, 0.08f);
    EXPECT_LT(coarse.Indices.size(), mesh.Data().Indices.size() / 5);
    ASSERT_EQ(coarse.SubMeshes.size(), 1u);
    EXPECT_EQ(coarse.SubMeshes[0].IndexCount, coarse.Indices.size());
}
