#include "presentation/effects/VFXController.h"

#include <gtest/gtest.h>

#include "core/session/Grid.h"
#include "match/physics/Ball.h"
#include "match/physics/BallMotion.h"
#include "match/referee/Judge.h"
#include "match/referee/strike/CharacterGameBehaviour.h"
#include "support/TestCourt.h"
#include "support/TestMatch.h"

TEST(VFXController, TheGameHoldsItsBreathAtThePlayersBestMomentAndLongerAtTheirPowerShot) {
    using enum PlayerCourtSides;
    engine::TestRig rig;
    rig.Create("Effects").Add<VFXController>();
    const auto slowFramesAfter = [&](const HitInfo& strike, bool isBestMoment = false) {
        HitBallEventArgs hit(strike);
        hit.ShotPoint = std::make_shared<ShotPoint>(glm::vec3(0), ShotTypes::None);
        hit.ShotPoint->IsBestMoment = isBestMoment;
        CharacterGameBehaviour::HitBall_E.Raise(hit);
        int frames = 0;
        for (rig.Frames(1); engine::Time().Scale() < 0.5f; rig.Frames(1)) ++frames;
        return frames;
    };
    EXPECT_EQ(slowFramesAfter({.ShotFromCourtSide = BottomPlayer}), 0);
    EXPECT_EQ(slowFramesAfter({.IsPowerShot = true, .IsCharged = true, .ShotFromCourtSide = TopPlayer}), 0);
    const HitInfo perfect{.IsPowerShot = true, .ShotFromCourtSide = BottomPlayer};
    EXPECT_EQ(slowFramesAfter(perfect), 0);
    const int atBest = slowFramesAfter(perfect, /*isBestMoment*/ true);
    EXPECT_GT(atBest, 0);
    EXPECT_GT(slowFramesAfter({.IsPowerShot = true, .IsCharged = true, .ShotFromCourtSide = BottomPlayer}), atBest);
}

TEST(VFXController, ThePlayersWinnerIsToldFromAnOpponentsError) {
    using enum PlayerCourtSides;
    engine::TestRig rig;
    rig.Create("Effects").Add<VFXController>();
    const struct {
        PlayerCourtSides Scorer;
        GoalReasonTypes Reason;
        bool IsHeld;
    } cases[] = {{BottomPlayer, GoalReasonTypes::NetShot, false},
                 {TopPlayer, GoalReasonTypes::SecondBounceOnCourt, false},
                 {BottomPlayer, GoalReasonTypes::SecondBounceOnCourt, true}};
    for (const auto& c : cases) {
        Judge::Goal_E.Raise({.GoalOfPlayer = c.Scorer, .GoalReason = c.Reason});
        rig.Frames(1);
        EXPECT_EQ(engine::Time().Scale() < 0.5f, c.IsHeld);
    }
}

TEST(VFXController, ABallBesideALineBouncesSlowlyButNotInEveryPoint) {
    TestMatch match;
    match.Create("Effects").Add<VFXController>();
    engine::EventLog breaths{VFXController::CloseBall_E};
    const struct {
        float Aside;
        bool IsSlow;
    } points[] = {{2, false}, {4, true}, {4, false}, {4, false}, {4, false}, {-4.3f, true}};
    for (const auto& point : points) {
        SCOPED_TRACE(testing::Message() << "point " << &point - points);
        Grid::JDG->EndServing();
        HitInfo shot = TestCourt::Shot(ShotTypes::TopSpin, {0, 1, -11}, {point.Aside, 0, 8});
        Grid::BM->Strike(shot, {.CreateNewBall = true});
        HitBallEventArgs hit(shot);
        hit.ShotPoint = std::make_shared<ShotPoint>(glm::vec3(0), ShotTypes::None);
        CharacterGameBehaviour::HitBall_E.Raise(hit);

        bool wasSlow = false;
        while (Grid::BM->BallComponent()->BallBounceCount == 0) {
            match.Frames(1);
            wasSlow |= engine::Time().Scale() < 0.5f;
        }
        EXPECT_EQ(wasSlow, point.IsSlow);
        match.StepsUntil([] { return Grid::JDG->IsServeWaitAfterScore(); });
        match.SkipToNextServe();
    }
    EXPECT_EQ(breaths.Count(), 2);
}
