#include <gtest/gtest.h>

#include "engine/render/Texture.h"
#include "engine/render/files/Gltf.h"
#include "engine/render/renderers/Renderer.h"
#include "presentation/club/Scenery.h"
#include "support/PictureRig.h"

using namespace engine;

namespace {

/// Clay has little blue in it and the lines a lot.
bool IsLine(Color32 pixel) {
    return pixel.b > 105;
}

}  // namespace

TEST(Scenery, NothingStandsWhereTheBallIsStillInPlay) {
    TestRig rig;
    const Bounds farRunOff{{-9, 0.1f, 12}, {9, 6, 21}};
    const Bounds nearRunOff{{-9, 0.1f, -21}, {9, 6, -12}};
    for (const GltfMesh& mesh : Gltf::Load("locations/Italy")->Meshes) {
        for (const glm::vec3& point : mesh.Mesh->Data().Positions) {
            ASSERT_FALSE(farRunOff.Contains(point) || nearRunOff.Contains(point)) << point.x << ", " << point.z;
        }
    }
}

TEST(Scenery, AtLowQualityTheLinesAreWhereTheRulesHaveThemAndUnbroken) {
    PictureRig rig(QualityLevel::Low);
    Scenery::Build(rig.Create("Scenery"), "Italy");
    const Bitmap picture = rig.Take();

    for (float x = -4; x <= 4; x += 0.05f) {
        for (const float z : {-11.84f, -6.37f, 6.37f, 11.84f})
            ASSERT_TRUE(IsLine(rig.Seen(picture, {x, 0, z}))) << x << ", " << z;
        ASSERT_FALSE(IsLine(rig.Seen(picture, {x, 0, -12.0f}))) << x;
    }
    for (float z = -11.8f; z < -1; z += 0.05f) {
        for (const float x : {-4.085f, 4.085f}) ASSERT_TRUE(IsLine(rig.Seen(picture, {x, 0, z}))) << x << ", " << z;
    }
}

TEST(Scenery, TheSpectatorsMoveExceptAtLowQuality) {
    PictureRig rig(QualityLevel::Medium, {640, 360});
    Scenery& scenery = Scenery::Build(rig.Create("Scenery"), "Italy");
    const auto moves = [&] {
        const Bitmap before = rig.Take();
        scenery.Cheer();
        rig.Tick(0.3);
        return rig.Take().Bytes != before.Bytes;
    };
    EXPECT_TRUE(moves());

    Quality::Current().Force(QualityLevel::Low);
    EXPECT_FALSE(moves());
}

TEST(Scenery, ItsTexturesAreHalvedAtLowQualityAndFollowAChangeOfLevel) {
    TestRig rig;
    Quality::Current().Force(QualityLevel::Low);
    Scenery::Build(rig.Create("Scenery"), "Italy");
    const auto court = Renderer::All().front()->SharedMaterial();
    const glm::ivec2 half = court->GetTexture(Material::MainTexture)->Size();

    for (const auto& [level, size] : {std::pair(QualityLevel::Medium, 2 * half), {QualityLevel::Low, half}}) {
        Quality::Current().Force(level);
        rig.Frames(1);
        EXPECT_TRUE(court->GetTexture(Material::MainTexture)->Size() == size) << static_cast<int>(level);
    }
}

TEST(Scenery, AnUnknownLocationIsReported) {
    TestRig rig;
    EXPECT_THROW(Scenery::Build(rig.Create("Scenery"), "Atlantis"), Exception);
}
