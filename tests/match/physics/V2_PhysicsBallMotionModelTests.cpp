#include <gtest/gtest.h>

#include "core/session/Grid.h"
#include "core/util/RandomGenerator.h"
#include "data/profile/PlayerData.h"
#include "match/character/model/Character.h"
#include "match/physics/BallMotion.h"
#include "presentation/club/ClubController.h"
#include "presentation/club/EnviromentController.h"
#include "support/AllocationCounter.h"
#include "support/TestCourt.h"
#include "support/VectorMatchers.h"

namespace {

using Model = V2_PhysicsBallMotionModel;
using enum ShotTypes;

constexpr glm::vec3 Baseline{0, 1, -11.89f};
constexpr glm::vec3 Deep{2, 0, 9};

Model::StrikeParams Aim(HitInfo hit) {
    return Grid::BM->V2_PhysicsBallMotion.CalculateStrikeParams(hit);
}

const Data::PlayerSkills& SkillsOf(const HitInfo& hit) {
    return hit.Character->PlayerData()->FinalSkills;
}

TEST(HitInfo, ACrossCourtReturnTurnsTheBallALittle) {
    const HitInfo incoming{.StartPos = {0, 1, 11}, .TargetPos = {0, 0, -9}};
    EXPECT_NEAR(incoming.CalcDirectionChangeAmount({4, 0, 9}, {0, 1, -11}), 0.0703, 0.0001);
}

TEST(BallMotionModel, TheNetPointFollowsShotTimingAndChance) {
    const TestCourt rig;
    Model::BallPhysicsParameters.SyntheticBallSpeedModifier = 1.1f;
    const struct {
        ShotTypes type;
        TimingState timing;
        float chance, timeFactor;
        bool isAfterPerfectSlice;
        float height;
    } cases[] = {
        {Serve, TimingState::PerfectServeSwipe, 1, 1.1f, false, 1.04f},
        {Serve, TimingState::Good, 0.5f, 1.1f, false, 0.84f},
        {None, TimingState::None, 1, 1.1f, false, 0.64f},
        {TopSpin, TimingState::Late, 1, 1.1f, false, 1.04f},
        {Volley, TimingState::Good, 0, 0.7f, false, 1.5f},
        {Volley, TimingState::Perfect, 0, 0.7f, false, 1.04f},
        {QuickVolley, TimingState::Good, 1, 0.9f, false, 1.22f + 0.3f},
        {Difficult, TimingState::Good, 0, 1.1f, false, 1.04f - 0.3f},
        {DifficultStretchVolley, TimingState::Good, 0, 1.1f, false, 1.04f - 0.8f},
        {TopSpin, TimingState::Early, 0, 1.1f, true, 0.2f},
        {TopSpin, TimingState::Good, 0, 1.1f, true, 1.04f},
        {Slice, TimingState::Early, 0, 1.1f, true, 1.04f},
    };
    for (const auto& c : cases) {
        SCOPED_TRACE(engine::Format("{0}, {1}", c.type, c.timing));
        HitInfo hit = TestCourt::Shot(c.type, Baseline, Deep);
        hit.ShotTiming = c.timing;
        hit.NetHitCoeff = 0.4f;
        hit.NormalRandomValue = c.chance;
        hit.SyntheticBallSpeedModifier = c.timeFactor;
        hit.IncomingShotType = c.isAfterPerfectSlice ? Slice : TopSpin;
        hit.IncomingShotTiming = TimingState::Perfect;
        EXPECT_THAT(Model::CalcShotTargetMiddleTrajectoryPosition(hit, SkillsOf(hit)), IsNear(0, c.height, 0));
    }
}

TEST(BallMotionModel, OnlyALobDrawsOnceInTheSpeedCheckAndOnceInTheAiming) {
    const TestCourt rig;
    for (const auto& [type, draws] : {std::pair{TopSpin, 0}, std::pair{Lob, 2}}) {
        HitInfo hit = TestCourt::Shot(type, Baseline, Deep);
        Model::IsShotNeedSpeedModification(hit, SkillsOf(hit), Deep);
        Aim(hit);
        EXPECT_EQ(Grid::GameplayRandomGenerator->Iteration(), draws);
    }
}

TEST(BallMotionModel, ALobScattersInHeightUnlessItsStrikerIsAMaster) {
    const TestCourt rig;
    const HitInfo lob = TestCourt::Shot(Lob, Baseline, Deep);
    Data::PlayerSkills master;
    master.SetPhysicalValue(SkillPointType::LobShotSkill, 100);
    EXPECT_THAT(Model::CalcShotTargetMiddleTrajectoryPosition(lob, master), IsNear(0, 2.5f, -1.445f));

    float lowest = 99, highest = 0;
    for (int i = 0; i < 200; ++i) {
        const float height = Model::CalcSuggestedLobHeight(lob, SkillsOf(lob));
        lowest = std::min(lowest, height);
        highest = std::max(highest, height);
    }
    EXPECT_EQ(lowest, 2.5f);
    EXPECT_NEAR(highest, 2.5 + 2, 0.15);
}

TEST(BallMotionModel, TheSpeedCheckTellsByHowMuchAStrokeIsTooWeak) {
    const TestCourt rig;
    HitInfo hit = TestCourt::Shot(TopSpin, Baseline, Deep);
    EXPECT_FALSE(Model::IsShotNeedSpeedModification(hit, SkillsOf(hit), Deep));

    hit.Power = 0.1f;
    const float needed = std::sqrt(std::hypot(2.0f, 9.0f) * 2.5f * 9.81f);
    EXPECT_NEAR(Model::IsShotNeedSpeedModification(hit, SkillsOf(hit), Deep).value(), needed - 12, 0.001);
    EXPECT_TRUE(hit.IsBallSpeedClamped());
}

TEST(BallMotionModel, StrikesWithinAMillimetreFlyAlike) {
    const TestCourt rig;
    EXPECT_EQ(Aim(TestCourt::Shot(TopSpin, {1.2341f, 1, -11}, Deep)).ExitPoint(),
              Aim(TestCourt::Shot(TopSpin, {1.2349f, 1, -11}, Deep)).ExitPoint());
}

TEST(BallMotionModel, TheRecordAnswersInGameTime) {
    const TestCourt rig;
    HitInfo hit = TestCourt::Shot(TopSpin, Baseline, Deep);
    hit.SyntheticBallSpeedModifier = 1.5f;
    const Model::StrikeParams record = Aim(hit);
    EXPECT_FLOAT_EQ(record.FirstBounceFlightTime() * 1.5f, record.trajectory().bounceTime());

    for (const flight::PositionInTime& point : {record.summary(0.5f, 1).rising.value(), record.closestTo({2, 0, 12})}) {
        EXPECT_THAT(Model::StrikeParams(record).eval(point.time), IsNear(point.position));
    }
}

TEST(BallMotionModel, TheBallLandsOnTheSurfaceOfTheClub) {
    const TestCourt rig;
    const auto secondBounce = [] {
        return Aim(TestCourt::Shot(TopSpin, Baseline, Deep)).summary(0, 1).falling->position;
    };
    const glm::vec3 onClay = secondBounce();
    Grid::ENV->BuildClubNow(ClubTypes::England);
    const glm::vec3 onGrass = secondBounce();
    EXPECT_GT(onGrass.z, onClay.z + 0.3f);

    Grid::ENV->BuildClubNow(ClubTypes::Empty);
    Grid::ENV->Club()->CourtSurfaceType = SurfaceType::Grass;
    EXPECT_EQ(secondBounce(), onGrass);
}

TEST(BallMotionModel, ATrialStrikeAllocatesNothing) {
    const TestCourt rig;
    Aim(TestCourt::Shot(Lob, Baseline, Deep));

    const AllocationCounter allocations;
    for (const ShotTypes type : {TopSpin, Slice, Lob}) Aim(TestCourt::Shot(type, Baseline, Deep)).summary(1, 1);
    EXPECT_EQ(allocations.Count(), 0);
}

}  // namespace
