#include <gtest/gtest.h>

#include "engine/math/Math.h"
#include "support/TestRig.h"

using namespace engine;

namespace {

class TransformTest : public testing::Test {
protected:
    TransformTest() { Time().SetShownBetweenSteps(true); }

    /// One step that does `move`, and then `fraction` of the time to the next.
    void StepAndShow(std::function<void()> move, double fraction) {
        const auto mover = Engine::At(Phase::Animators).Connect(std::move(move));
        rig.Tick(0.02 * (1 + fraction));
    }

    TestRig rig;
    SceneObject& object = rig.Create("ball");
    Transform& ball = object.Transform();
};

#define EXPECT_AT(position, ...) EXPECT_LT(glm::distance(position, glm::vec3(__VA_ARGS__)), 1e-4f)

}  // namespace

TEST_F(TransformTest, AttachingKeepsTheWorldOrTheLocalPlacement) {
    SceneObject& parent = rig.Create("parent");
    parent.Transform().SetLocal({{10, 0, 0}, Euler(0, 90, 0), glm::vec3(2)});
    ball.SetPosition({0, 0, 1});

    object.SetParent(&parent, Attach::KeepLocal);
    EXPECT_AT(ball.Position(), 12, 0, 0);
    object.SetParent(nullptr, Attach::KeepWorld);
    EXPECT_AT(ball.LocalPosition(), 12, 0, 0);
    EXPECT_AT(ball.Forward(), 1, 0, 0);
    object.SetParent(&parent, Attach::ResetLocal);
    EXPECT_AT(ball.Position(), 10, 0, 0);
}

TEST_F(TransformTest, ChildrenFollowTheirBlendedParent) {
    Transform& child = object.CreateChild("racket").Transform();
    child.SetLocalPosition({0, 1, 0});
    StepAndShow([&] { ball.SetPosition({1, 0, 0}); }, 0.25);

    EXPECT_AT(child.Position(), 1, 1, 0);
    EXPECT_AT(child.ShownPosition(), 0.25, 1, 0);
    rig.Tick(0.02);  // a step without a move
    EXPECT_AT(child.ShownPosition(), 1, 1, 0);
}

TEST_F(TransformTest, APlacementIsNeverShownOnItsWay) {
    StepAndShow([&] { ball.SetPosition({10, 0, 0}); }, 0.5);
    EXPECT_AT(ball.ShownPosition(), 10, 0, 0);

    StepAndShow([&] { ball.Snap(), ball.SetPosition({11, 0, 0}); }, 0);
    EXPECT_AT(ball.ShownPosition(), 11, 0, 0);
}

TEST_F(TransformTest, TheShownPathGoesThroughABounce) {
    ball.SetPosition({0, 0.2f, 0});
    StepAndShow([&] { ball.SetPosition({0, 0.2f, 1}), ball.PassThrough({0, 0, 0.4f}, 0.4f); }, 0.4);
    EXPECT_AT(ball.ShownPosition(), 0, 0, 0.4);
}

TEST_F(TransformTest, APauseShowsTheLastStepAndNothingRunsBackwardsAfterIt) {
    StepAndShow([&] { ball.SetPosition({1, 0, 0}); }, 0.25);
    Clock::Hold pause = Time().Pause("lesson");
    EXPECT_AT(ball.ShownPosition(), 1, 0, 0);

    pause.Release();
    rig.Tick(0.005);
    EXPECT_AT(ball.ShownPosition(), 1, 0, 0);
}
