#include "presentation/camera/closeup/HighlightCamera.h"

#include <gtest/gtest.h>
#include <unistd.h>

#include <algorithm>
#include <array>
#include <filesystem>

#include "core/session/Grid.h"
#include "core/types/GameplayExtentions.h"
#include "engine/animation/Animator.h"
#include "engine/render/Camera.h"
#include "engine/scene/Clock.h"
#include "engine/storage/Resources.h"
#include "match/character/model/Character.h"
#include "match/character/model/CharacterBody.h"
#include "match/referee/Judge.h"
#include "presentation/camera/CameraController.h"
#include "presentation/club/EnviromentController.h"
#include "presentation/sound/SoundController.h"
#include "recording/format/Record.h"
#include "recording/recorder/GameRecorder.h"
#include "recording/replay/AnimationReplayController.h"
#include "support/PlayerRig.h"
#include "support/TestPoint.h"

namespace {

struct HighlightRig : PlayerRig {
    explicit HighlightRig(const std::string& file = RallyFile(), glm::ivec2 window = {1280, 720})
        : PlayerRig({.Size = window}) {
        Player.Start({"--scene", "replay", "--file", file});
    }

    static std::string RallyFile() {
        const auto root = std::filesystem::path(engine::Resources::Root()).parent_path();
        return (root / "tests/recording/files/Animation.rec").string();
    }

    CameraController& Cameras() const { return *Grid::ENV->CameraController; }

    bool SeesFromNear(PlayerCourtSides side) const {
        const glm::vec3 head = Grid::JDG->GetCharacter(side)->RootTransform().Position() + glm::vec3(0, 1.65f, 0);
        const glm::vec3 seen = Cameras().MainCamera->WorldToViewport(head);
        return seen.z > 0 && seen.z < 5 && seen.x > 0 && seen.x < 1;
    }

    /// Whoever is nearer to the camera, from the head to the feet and to the end of the racket.
    bool IsWholeFigureInPicture() const {
        const auto distance = [&](const Character& character) {
            return glm::distance(character.RootTransform().Position(), Cameras().CurrentPosition());
        };
        const Character &bottom = *Grid::JDG->BottomPlayer, &top = *Grid::JDG->TopPlayer;
        const CharacterBody& body = *(distance(bottom) < distance(top) ? bottom : top).Body();
        const auto placeOf = [&](engine::Bone bone) { return body.Animator().BoneTransform(bone).Position(); };
        constexpr glm::vec3 RacketEnd{0, 0, 0.68f}, TopOfHead{0, 0.2f, 0};
        const std::array figure{placeOf(engine::Bone::Head) + TopOfHead, placeOf(engine::Bone::LeftHand),
                                placeOf(engine::Bone::LeftFoot), placeOf(engine::Bone::RightFoot),
                                body.HandPivot().TransformPoint(RacketEnd)};
        return std::ranges::all_of(figure, [&](glm::vec3 point) {
            const glm::vec3 seen = Cameras().MainCamera->WorldToViewport(point);
            return seen.z > 0 && seen.x == engine::Clamp01(seen.x) && seen.y == engine::Clamp01(seen.y);
        });
    }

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

TEST(HighlightCamera, AWinnerIsShownFromNearWhoeverItBeatsAndThenFromTheFaceOfWhoeverStruckIt) {
    HighlightRig rig;
    rig.WatchPoint();
    ASSERT_NE(rig.Winner, PlayerCourtSides::None);
    EXPECT_TRUE(rig.SeesFromNear(Invert(rig.Winner)));
    rig.Run("wait 1.5");
    EXPECT_TRUE(rig.SeesFromNear(rig.Winner));
}

TEST(HighlightCamera, RacketAndFeetOfWhoeverIsShownStayInThePictureInANarrowWindowToo) {
    for (const glm::ivec2& window : {glm::ivec2(1280, 720), glm::ivec2(800, 600)}) {
        HighlightRig rig(HighlightRig::RallyFile(), window);
        int cutOff = 0;
        for (int frame = 0; frame < 900; ++frame) {
            rig.Player.Wait(1.0f / 60);
            cutOff += !rig.IsWholeFigureInPicture();
        }
        EXPECT_EQ(cutOff, 0) << window.x;
    }
}

TEST(HighlightCamera, WhoeverChoosesAViewForReplaysSeesAllFromThere) {
    HighlightRig rig;
    rig.Cameras().SetCamera(CameraTypes::BroadcastCamera, CameraUsingType::Replay);
    const glm::vec3 place = rig.Cameras().CurrentPosition();
    EXPECT_GT(rig.WatchPoint().size(), 3);
    EXPECT_EQ(rig.Cameras().CurrentPosition(), place);
}

TEST(HighlightCamera, AnAceIsShownFromBesideTheServer) {
    const std::string file = testing::TempDir() + "ace" + std::to_string(getpid());
    {
        TestPoint point(PlayerCourtSides::BottomPlayer);
        const engine::EventLog goals{Judge::Goal_E};
        point.OrderServe();
        point.StepsUntil([&] { return goals.Count() > 0; });
        point.Steps(100);
        Grid::JDG->InterruptAndEndMatch(/*isTimeLimitInterruption*/ false, /*isReplayEndMatchInterruption*/ false);
        Grid::GMR->CurrentRecord()->SaveToFile(file);
    }

    HighlightRig rig(file);
    std::filesystem::remove(file);
    float distance = 0;
    const auto sound = SoundController::MatchSound_E.Connect([&](const auto& played) {
        if (played.SoundType != SoundController::MatchSoundType::BallHit) return;
        distance = glm::distance(rig.Cameras().CurrentPosition(), Grid::JDG->BottomPlayer->RootTransform().Position());
    });
    EXPECT_EQ(rig.WatchPoint().size(), 1);
    EXPECT_GT(distance, 0);
    EXPECT_LT(distance, 6);
}
