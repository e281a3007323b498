#include "presentation/camera/closeup/SceneBehindResult.h"

#include <algorithm>

#include "engine/animation/Animator.h"
#include "engine/render/renderers/SkinnedMeshRenderer.h"
#include "engine/scene/SceneryClock.h"
#include "match/character/model/Character.h"
#include "match/character/model/CharacterBody.h"
#include "match/referee/Judge.h"
#include "presentation/camera/CameraController.h"
#include "presentation/club/EnviromentController.h"
#include "support/PreparedCareer.h"

namespace {

struct SceneBehindResultTest : PreparedCareer {};

TEST_F(SceneBehindResultTest, TheWinnerGoesOnRejoicingOnTheSpotWhileTheGameStandsUntilTheWayHome) {
    Open("League");
    Rig.Run("click _playWatchButton");
    SkipIntroduction();
    Rig.Player.Wait(1);
    Grid::JDG->InterruptAndEndMatchWithScore(7, 2);
    Rig.Run("wait shown resultUI/_okButton within 60");

    const Character& player = *Grid::JDG->BottomPlayer;
    const CameraController& cameras = *Grid::ENV->CameraController;
    const glm::vec3 place = player.RootTransform().Position(), camera = cameras.CurrentPosition();
    const std::int64_t step = engine::Time().Steps();
    constexpr std::size_t sorrow = 4;  // of the head's blend shapes
    int secondsAtRest = 0, longestRest = 0;
    engine::Animator& body = player.Body()->Animator();
    const engine::Transform &left = body.BoneTransform(engine::Bone::LeftHand),
                            &right = body.BoneTransform(engine::Bone::RightHand);
    for (int second = 0; second < 20; ++second) {
        const glm::vec3 leftBefore = left.Position(), rightBefore = right.Position();
        Rig.Run("wait 1");
        const float way =
            std::max(glm::distance(leftBefore, left.Position()), glm::distance(rightBefore, right.Position()));
        secondsAtRest = way > 0.03f ? 0 : secondsAtRest + 1;
        longestRest = std::max(longestRest, secondsAtRest);
        EXPECT_GT(Grid::JDG->TopPlayer->Body()->Head().BlendShapeWeight(sorrow), 50);
    }
    EXPECT_LE(longestRest, 2);
    EXPECT_LT(glm::distance(player.RootTransform().Position(), place), 0.5f);
    EXPECT_LT(glm::distance(cameras.CurrentPosition(), camera), 0.3f);
    EXPECT_EQ(engine::Time().Steps(), step);

    for (int cheer = 0; cheer < 5; ++cheer) {  // each time another
        body.CrossFade(engine::NameIdOf("WinShotBackhand"), /*seconds*/ 0.1f);
        Rig.Run("wait 1.2");
        EXPECT_GT(player.Body()->LeftEye().Forward().y, -0.5f) << "the winner looks down";
    }

    Rig.Run("click resultUI/_okButton\nwait screen = MainScreen within 30\nwait 1");
    const engine::Clock::Hold pause = engine::Time().Pause("test");
    const double now = engine::SceneryTime().Now();
    Rig.Run("wait 0.5");
    EXPECT_NEAR(engine::SceneryTime().Now(), now, 0.1);
}

}  // namespace
