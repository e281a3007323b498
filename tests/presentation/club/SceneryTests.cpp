#include <gtest/gtest.h>

#include <filesystem>

#include "core/session/Grid.h"
#include "data/catalogue/GameData.h"
#include "engine/math/Math.h"
#include "engine/render/Camera.h"
#include "engine/render/Texture.h"
#include "engine/render/files/Gltf.h"
#include "engine/render/renderers/Renderer.h"
#include "engine/storage/Resources.h"
#include "engine/tasks/Workers.h"
#include "match/physics/court/CourtAreas.h"
#include "match/physics/court/CourtBuilder.h"
#include "match/physics/court/CourtSurroundings.h"
#include "presentation/club/Scenery.h"
#include "presentation/scenery/CloudsRotator.h"
#include "support/GameRig.h"
#include "support/PictureRig.h"

using namespace engine;

namespace {

/// Clay has little blue in it and the lines a lot.
bool IsLine(Color32 pixel) {
    return pixel.b > 105;
}

/// Calls `check` with the scene name of every location in the catalogue and its file.
void ForEachLocation(const std::function<void(const std::string&, const Gltf&)>& check) {
    for (const Data::LocationInfo& location : Grid::Data().Clubs) {
        SCOPED_TRACE(location.SceneName);
        const auto file = Gltf::Load("locations/" + location.SceneName);
        ASSERT_TRUE(file);
        check(location.SceneName, *file);
    }
}

enum class Seen { FromEverywhere, InTheClub };

/// The corners of everything that stands above the ground, but for the net and the sky. Some of it is only there while
/// the club is shown.
std::vector<glm::vec3> StandingPoints(const Gltf& file, Seen seen = Seen::FromEverywhere) {
    std::vector<glm::vec3> points;
    for (int i = 0; i < std::ssize(file.Nodes); ++i) {
        const GltfNode& node = file.Nodes[i];
        const bool isHidden = node.Extras.Number("hidden") != 0 && seen != Seen::InTheClub;
        if (node.Mesh < 0 || node.Name == "net" || node.Name == "sky" || isHidden) continue;

        const glm::mat4 toWorld = file.WorldMatrix(i);
        for (const glm::vec3& corner : file.Meshes[node.Mesh].Mesh->Data().Positions) {
            if (const glm::vec3 point = toWorld * glm::vec4(corner, 1); point.y > 0.1f) points.push_back(point);
        }
    }
    return points;
}

}  // namespace

TEST(Scenery, EveryLocationLoadsWithinItsLimitsAndHasWhatTheGameLooksFor) {
    GameRig rig;
    ForEachLocation([&](const std::string& name, const Gltf& file) {
        std::size_t triangles = 0;
        for (const GltfMesh& mesh : file.Meshes) triangles += mesh.Mesh->TriangleCount();
        EXPECT_LT(triangles, 120'000u);
        EXPECT_LT(std::filesystem::file_size(Resources::Root() + "/locations/" + name + ".glb"), 9'000'000u);

        SceneObject& object = rig.Create(name);
        Scenery::Build(object, name);
        if (name == "Empty") return;

        for (const char* node : {"ClubBuilding", "ClubBuildingHud", "LeagueBoard", "ClubTable", "AirplaneBanner"})
            EXPECT_TRUE(object.FindBelow(node)) << node;
        for (const char* baked : {"ClubBuilding", "LeagueBoard"}) {
            const SceneObject* silhouette = object.FindBelow(baked)->FindChild("Silhouette");
            ASSERT_TRUE(silhouette && silhouette->Get<Renderer>()) << baked;
            EXPECT_EQ(silhouette->Layer, layer::Hidden);
        }
    });
}

TEST(Scenery, NothingStandsWhereTheBallIsStillInPlay) {
    GameRig rig;
    const Bounds farRunOff{{-9, 0.1f, 12}, {9, 6, 21}};
    const Bounds nearRunOff{{-9, 0.1f, -21}, {9, 6, -12}};
    ForEachLocation([&](const std::string&, const Gltf& file) {
        for (const glm::vec3& point : StandingPoints(file))
            ASSERT_FALSE(farRunOff.Contains(point) || nearRunOff.Contains(point)) << point.x << ", " << point.z;
    });
}

TEST(Scenery, PeopleStandClearOfTheFurnitureAndInSightOfTheBoardTheyRead) {
    GameRig rig;
    constexpr float ElbowRoom = 0.45f, HeadHeight = 1.9f, ReadingDistance = 4;
    ForEachLocation([&](const std::string& name, const Gltf& file) {
        if (name == "Empty") return;

        const CourtSurroundings club = CourtSurroundings::Of(ParseEnum<ClubTypes>(name).value());
        const CourtAreas& court = BuildCourt(rig.Create(name), club);
        const glm::vec3 besideBench{1, 0, 0};
        const glm::vec3 places[] = {club.LeagueBoardPoint_Left.Position,
                                    club.LeagueBoardPoint_Right.Position,
                                    club.LeagueBoardPoint_LookAtTheBoard.Position,
                                    club.ClubMemberPoint_1.Position,
                                    club.ClubMemberPoint_2.Position,
                                    club.BottomSideBanchPoint.Position + besideBench,
                                    club.TopSideBanchPoint.Position + besideBench,
                                    court.ServeTrainingPoint_Bottom_Left->Position(),
                                    court.ServeTrainingPoint_Bottom_Right->Position()};
        for (const glm::vec3& point : StandingPoints(file, Seen::InTheClub)) {
            for (const glm::vec3& place : places) {
                ASSERT_FALSE(point.y < HeadHeight && glm::length(Flat(point - place)) < ElbowRoom)
                    << place.x << ", " << place.z;
            }
        }

        const glm::vec3 board = file.WorldMatrix(file.FindNode("LeagueBoard"))[3];
        EXPECT_LT(glm::length(Flat(board - club.LeagueBoardPoint_LookAtTheBoard.Position)), ReadingDistance);
    });
}

TEST(Scenery, NothingHidesTheCourtFromAMatchCamera) {
    GameRig rig;
    // The last is the broadcast camera when a close-up has pulled it back.
    const glm::vec3 eyes[] = {{0, 8, -34},  {0, 10, -26}, {0, 12, -31},      {0, 40, -1.5f},
                              {0, 11, -33}, {0, 17, -50}, {0, 21.5f, -64.3f}};
    const Bounds play{{-6, -1, -17}, {6, 1, 17}};
    ForEachLocation([&](const std::string&, const Gltf& file) {
        for (const glm::vec3& point : StandingPoints(file)) {
            for (const glm::vec3& eye : eyes) {
                if (point.y >= eye.y) continue;

                const glm::vec3 groundBehind = glm::mix(eye, point, eye.y / (eye.y - point.y));
                ASSERT_FALSE(play.Contains(groundBehind)) << point.x << ", " << point.z << " from " << eye.z;
            }
        }
    });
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

TEST(Scenery, ThePlantsSwayAndTheSpectatorsJumpForACheerAlsoAtLowQuality) {
    PictureRig rig(QualityLevel::Low, {640, 360});
    Scenery& scenery = Scenery::Build(rig.Create("Scenery"), "Italy");
    scenery.Object().FindChild("sky")->Get<CloudsRotator>()->SetEnabled(false);
    const Bitmap before = rig.Take();
    scenery.Cheer();
    rig.Tick(0.3);
    EXPECT_FALSE(rig.Take().Bytes == before.Bytes);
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
        Workers::WaitUntilIdle();
        rig.Frames(30);  // one material in each
        EXPECT_TRUE(court->GetTexture(Material::MainTexture)->Size() == size) << static_cast<int>(level);
    }
}

TEST(Scenery, AnUnknownLocationIsReported) {
    TestRig rig;
    EXPECT_THROW(Scenery::Build(rig.Create("Scenery"), "Atlantis"), Exception);
}
