#include "presentation/camera/closeup/HighlightCamera.h"

#include <gtest/gtest.h>

#include <filesystem>

#include "core/session/Grid.h"
#include "engine/render/Camera.h"
#include "engine/scene/Clock.h"
#include "engine/storage/Resources.h"
#include "match/character/model/Character.h"
#include "match/referee/Judge.h"
#include "presentation/camera/CameraController.h"
#include "presentation/club/EnviromentController.h"
#include "presentation/sound/SoundController.h"
#include "recording/replay/AnimationReplayController.h"
#include "support/PlayerRig.h"

namespace {

struct HighlightRig : PlayerRig {
    HighlightRig() {
        const auto root = std::filesystem::path(engine::Resources::Root()).parent_path();
        Player.Start({"--scene", "replay", "--file", (root / "tests/recording/files/Animation.rec").string()});
    }

    CameraController& Cameras() const { return *Grid::ENV->CameraController; }

    PlayerCourtSides Winner = PlayerCourtSides::None;

    /// The pace of the game at each stroke of the first point.
    std::vector<float> WatchPoint() {
        std::vector<float> strokes;
        const auto sound = SoundController::MatchSound_E.Connect([&](const auto& played) {
            if (played.SoundType == SoundController::MatchSoundType::BallHit) strokes.push_back(engine::Time().Scale());
        });
        bool isOver = false;
        const auto point = AnimationReplayController::AnimationReplayScoreUpdate_E.Connect([&](const auto& update) {
            Winner = update.Winner;
            isOver = true;
        });
        Player.Wait({"the point is over", [&] { return isOver; }}, 60);
        return strokes;
    }
};

}  // namespace

TEST(HighlightCamera, ALongRallyIsShownFromItsThirdLastStrokeOnFromLowAtTheCourtAndTheLastOneIsSlow) {
    HighlightRig rig;
    rig.Run("wait 0.5");
    EXPECT_LT(rig.Cameras().CurrentPosition().y, 2);

    const std::vector<float> paces = rig.WatchPoint();
    ASSERT_EQ(paces.size(), 3);
    EXPECT_EQ(paces[1], 1);
    EXPECT_LT(paces[2], 0.5f);
}

TEST(HighlightCamera, APointEndsOnTheFaceOfWhoeverHasWonIt) {
    HighlightRig rig;
    rig.WatchPoint();
    ASSERT_NE(rig.Winner, PlayerCourtSides::None);
    rig.Run("wait 1.5");

    const Character& winner = *Grid::JDG->GetCharacter(rig.Winner);
    const glm::vec3 seen =
        rig.Cameras().MainCamera->WorldToViewport(winner.RootTransform().Position() + glm::vec3(0, 1.65f, 0));
    EXPECT_TRUE(seen.z > 0 && seen.z < 5 && seen.x > 0 && seen.x < 1);
}

TEST(HighlightCamera, WhoeverChoosesAViewForReplaysSeesAllFromThere) {
    HighlightRig rig;
    rig.Cameras().SetCamera(CameraTypes::BroadcastCamera, CameraUsingType::Replay);
    const glm::vec3 place = rig.Cameras().CurrentPosition();
    EXPECT_GT(rig.WatchPoint().size(), 3);
    EXPECT_EQ(rig.Cameras().CurrentPosition(), place);
}
