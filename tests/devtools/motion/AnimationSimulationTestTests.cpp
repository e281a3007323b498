#include <gmock/gmock.h>

#include "core/util/GameSerializer.h"
#include "devtools/motion/AnimationSimulationTest.h"
#include "devtools/motion/RootMotionMesuarment.h"
#include "engine/animation/Animator.h"
#include "engine/base/Log.h"
#include "engine/scene/Scene.h"
#include "match/character/animation/AnimatorControllers.h"
#include "match/character/model/CharacterBody.h"
#include "match/character/model/CharacterResourcesLoader.h"
#include "support/TestRig.h"

using namespace engine;
using Type = AnimationSimulationTest::MeasurmentTypes;
using UsualRow = StateInfo_DistanceSpeedAndTime_ForUsualAnimations;

namespace {

class AnimationReport : public testing::Test {
protected:
    AnimationReport() {
        report.Body = &body;
        report.AnimatorController = AnimatorControllers::Match();
        report.Racet = CharacterResourcesLoader::GetRacketPrefab("Racket_0");
        report.Folder = Files::SavesPath("/reports");
    }

    template <class Row> std::vector<Row> Run(Type type, const std::string& file) {
        report.MeasurmentType = type;
        for (int step = 0; step < 30000 && !report.HasSaved(); ++step) rig.Steps(1);
        return GameSerializer::DeserializeFromXML<std::vector<Row>>(report.Folder + file).value();
    }

    TestRig rig;
    CharacterBody& body = Instantiate<CharacterBody>(CharacterResourcesLoader::GetCharacterPrefab(BodyTypes::Player));
    AnimationSimulationTest& report = rig.Create("report").Add<AnimationSimulationTest>();
};

}  // namespace

TEST_F(AnimationReport, UsualStatesAreSampledAtTheirEnd) {
    const auto rows = Run<UsualRow>(Type::usualAnimations, "/root_motion_usual_anim_info.xml");
    ASSERT_EQ(rows.size(), 43);
    for (const UsualRow& row : rows) EXPECT_TRUE(body.Animator().HasState(row.NameHash)) << row.Name;

    EXPECT_EQ(rows[9].Name, "pushLeft");
    EXPECT_NEAR(rows[9].Distance.x, -1.6f, 0.04f);
    EXPECT_NEAR(rows[9].Speed, 1.6f, 0.04f);
}

TEST_F(AnimationReport, ShotsWaitForTheirHitAndTellWhereTheRacketWas) {
    report.MeasurmentType = Type::shotsAnimations;
    rig.Steps(2000);
    EXPECT_FALSE(report.HasSaved());

    report.bodyInBestHitPosition = true;
    body.Animator().BindEvent("OnShotAnimationImpact", [&] { report.bodyInBestHitPosition = true; });
    const auto rows = Run<UsualRow>(Type::shotsAnimations, "/root_motion_shot_anim_info.xml");
    ASSERT_EQ(rows.size(), 16);
    EXPECT_EQ(rows[1].Name, "topspinForehand");
    EXPECT_NEAR(glm::distance(rows[1].Distance, glm::vec3(1.22f, 0.95f, 0.99f)), 0, 0.35f);
}

TEST_F(AnimationReport, EveryTreeIsPlayedInThirtyThreeDirections) {
    const auto rows =
        Run<StateInfo_DirectionalSpeed_Duration_ForBlendTrees>(Type::BlendTrees, "/root_motion_blend_tree_info.xml");
    ASSERT_EQ(rows.size(), 429);
    EXPECT_EQ(rows[32].Key, 1);

    const auto& sprintToTheRight = rows[2 * 33 + 8];
    EXPECT_EQ(sprintToTheRight.Key, 0.25f);
    EXPECT_NEAR(sprintToTheRight.Distance.x, 4.7f, 0.1f);
}

TEST_F(AnimationReport, TheChecksOfOneStateLogItsSpeedAndItsWay) {
    std::vector<std::string> lines;
    const Connection hook = Log::AddHook([&](std::string_view text, auto, auto) { lines.emplace_back(text); });
    report.SetEnabled(false);

    auto& measurement = report.Object().Add<RootMotionMesuarment>();
    measurement.Body = &body;
    measurement.AnimatorController = AnimatorControllers::Match();
    measurement.Direction = 0.5f;
    rig.Steps(1);
    body.Start(report.Move("BlendTreeWalk", /*direction*/ 0.25f, /*speed*/ 1.5f, /*time*/ 1.99f));
    rig.Steps(200);
    body.Start(report.CheckMove("BlendTreeSprint", /*direction*/ 0, /*animationSpeed*/ 1.1f, /*duration*/ 0.99f));
    rig.Steps(60);

    // The walk of two seconds at 1.7 m/s loses 0.15 m in its fade.
    using testing::MatchesRegex, testing::StartsWith;
    EXPECT_THAT(lines, testing::ElementsAre(
                           StartsWith("BlendTreeAdjust direction: 0.5 speed: 0.802"), StartsWith("GGGGG (3.25, 0.00, "),
                           MatchesRegex("Travel: 3.24.* target: 2.98.*"), MatchesRegex("Travel: 5.2.* speed: 5.3.*")));
}
