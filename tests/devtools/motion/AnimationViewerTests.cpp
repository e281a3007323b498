#include <gtest/gtest.h>

#include "devtools/motion/AnimationViewer.h"
#include "engine/animation/Animator.h"
#include "engine/input/Input.h"
#include "engine/render/Camera.h"
#include "engine/scene/Scene.h"
#include "match/character/animation/AnimationUtils.h"
#include "match/character/model/CharacterBody.h"
#include "support/TestRig.h"

using namespace engine;

namespace {

class AnimationViewerTest : public testing::Test {
protected:
    void Hit(Key key) {
        for (const bool isDown : {true, false}) {
            Input::Inject::Key(key, isDown);
            rig.Frames(1);
        }
    }

    TestRig rig;
    AnimationViewer& viewer = rig.Create("Camera").Add<Camera>().Object().Add<AnimationViewer>();
};

}  // namespace

TEST_F(AnimationViewerTest, TheKeysLeadThroughEveryStateAndEveryBody) {
    const MovementState first = viewer.State;
    for (int state = 1; state < MovementStateCount; ++state) {
        if (state % 10 == 0) Hit(Key::Up);
        Hit(Key::Right);

        const StatePlayer& player = viewer.Player();
        const bool isMale = player.Body().Gender() == Data::Gender::Male;
        EXPECT_EQ(player.Animator().Current().Name,
                  NameIdOf(AnimationUtils::MovementStateToStateName(viewer.State, isMale)));
        EXPECT_EQ(player.Body().BodyType(), viewer.BodyType);
    }
    EXPECT_EQ(viewer.State, first);
    EXPECT_EQ(Scenes::FindAll<CharacterBody>().size(), 1);
}

TEST_F(AnimationViewerTest, WhilePausedItGoesOneStepAtATime) {
    Hit(Key::Space);
    const std::int64_t steps = Time().Steps();
    rig.Frames(5);
    EXPECT_EQ(Time().Steps(), steps);

    Hit(Key::Period);
    rig.Frames(5);
    EXPECT_EQ(Time().Steps(), steps + 1);
}
