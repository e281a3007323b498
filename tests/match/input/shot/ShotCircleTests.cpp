#include "match/input/shot/ShotCircle.h"

#include "core/session/Grid.h"
#include "core/util/RandomGenerator.h"
#include "data/profile/PlayerData.h"
#include "data/skills/UserParametrInfo.h"
#include "match/physics/court/Area.h"
#include "match/referee/Judge.h"
#include "support/TestPoint.h"
#include "support/VectorMatchers.h"

using enum PlayerCourtSides;

namespace {

/// The circle of a player with the lowest skills, in round numbers that no tuning changes.
struct PlainCircle : TestPoint {
    explicit PlainCircle(PlayerCourtSides side = TopPlayer)
        : Circle(Player(side).GameBehaviour()->ShotCircle()), Skills(Player(side).PlayerData()->FinalSkills) {
        Skills = {};
        Circle.Parametrs = {.ServeShotCircleStartRadius = {1, 2},
                            .ServeShotCircleMinRadius = {0.25f, 0.5f},
                            .ShotCircleStartRadius = {0.5f, 1},
                            .ShotCircleMinRadius = {0.25f, 0.75f},
                            .LobShotCircleStartRadius = {1, 2},
                            .MaxShotCircleRadius = 2.5f,
                            .PlayerReadyShotCircleShrinkSpeed = {1, 2},
                            .StaminaToRadiusCoeff = 2,
                            .DifficultShotCircleIncreaseCoeff = 1.5f,
                            .VolleyShotCircleIncreaseCoeff = 1.25f,
                            .GoodTimingShotCircleCoeff = 0.8f,
                            .GoodLobTimingShotCircleCoeff = 0.9f};
        Steps(2);
    }

    void Open(float radius) {
        Circle.Parametrs.ShotCircleStartRadius = {0, 2};
        Circle.Parametrs.MaxShotCircleRadius = radius;
        Circle.Activate({{}, ShotTypes::None}, /*stamina*/ 1);
    }

    void OpenAndShrink(TimingState timing = TimingState::None) {
        Circle.Activate({{}, ShotTypes::None}, /*stamina*/ 1);
        Circle.StartShotCircleShrinkingCoroutine(ShotTypes::None, timing);
    }

    ShotCircle& Circle;
    Data::PlayerSkills& Skills;
};

}  // namespace

TEST(ShotCircle, OpensBySkillShotTimingAndStamina) {
    using enum SkillPointType;
    const struct {
        ShotTypes type;
        float radius;
        SkillPointType mastered = None;
        TimingState timing = TimingState::None;
        float stamina = 1;
        float precision = 1;
    } cases[] = {
        {ShotTypes::None, 1},
        {ShotTypes::None, 0.5f, Precision},
        {ShotTypes::None, 2, Power},
        {ShotTypes::Difficult, 2.5f, Power},  // the largest there is
        {ShotTypes::Difficult, 1.2f, None, TimingState::Good},
        {ShotTypes::None, 2, None, TimingState::None, 0},
        {ShotTypes::Volley, 1.25f},
        {ShotTypes::Volley, 0.75f, VolleySkill},
        {ShotTypes::Lob, 1.8f, Power, TimingState::Good},
        {ShotTypes::Lob, 1, LobShotSkill},
        {ShotTypes::Serve, 0.5f},
        {ShotTypes::Serve, 1.5f, ServePower},
        {ShotTypes::Serve, 1.25f, None, TimingState::Perfect, 0, 0.5f},
    };
    PlainCircle rig;
    for (const auto& c : cases) {
        SCOPED_TRACE(&c - cases);
        rig.Skills = {};
        if (c.mastered != None) rig.Skills.SetSkillValue(c.mastered, Data::UserParametrInfo::Of(c.mastered).MaxValue);
        ShotPoint point({}, c.type, 1, c.precision);
        point.ShotPointTiming = c.timing;
        EXPECT_NEAR(rig.Circle.CalcShotCircleRadius(point, c.stamina), c.radius, 0.001f);
    }
}

TEST(ShotCircle, ThePlayersCircleOpensAsForADifficultReturnUntilItIsPlanned) {
    PlainCircle rig(BottomPlayer);
    EXPECT_FLOAT_EQ(rig.Circle.CalcShotCircleRadius({{}, ShotTypes::None}, 1), 1.5f);
    EXPECT_FLOAT_EQ(rig.Circle.CalcShotCircleRadius({{}, ShotTypes::None}, 0), 2);

    rig.Skills = rig.Player(TopPlayer).PlayerData()->FinalSkills;
    const float unplanned = rig.Circle.CalcShotCircleRadius({{}, ShotTypes::None}, 1);
    rig.ServeAndReturn({{0, 0, -8}, ShotTypes::None});
    rig.Steps(4);
    EXPECT_FLOAT_EQ(rig.Circle.CalcShotCircleRadius({{}, ShotTypes::None}, 1) * 1.5f, unplanned);
}

TEST(ShotCircle, ShrinksAtOnceInTheNextStepAndThenInEverySecond) {
    PlainCircle rig;
    rig.OpenAndShrink();
    for (const float radius : {0.98f, 0.96f, 0.96f, 0.94f, 0.94f, 0.92f}) {
        EXPECT_NEAR(rig.Circle.ShotCircleRadius(), radius, 1e-5f);
        rig.Steps(1);
    }
    rig.Steps(100);
    EXPECT_NEAR(rig.Circle.ShotCircleRadius(), 0.74f, 1e-4f);
}

TEST(ShotCircle, DoesNotShrinkForATimedShotNorWhileItIsMoved) {
    PlainCircle rig;
    rig.OpenAndShrink(TimingState::Good);
    rig.Steps(10);
    EXPECT_EQ(rig.Circle.ShotCircleRadius(), 1);

    rig.OpenAndShrink();
    rig.Circle.UpdateShotCirclePosition({1, 0, -8});
    rig.Steps(2);
    EXPECT_NEAR(rig.Circle.ShotCircleRadius(), 0.98f, 1e-5f);
    rig.Steps(1);
    EXPECT_NEAR(rig.Circle.ShotCircleRadius(), 0.96f, 1e-5f);
}

TEST(ShotCircle, ShrinksAtOnceAlsoWhenTheLastShotWasMovedUntilItsEnd) {
    PlainCircle rig;
    rig.Circle.UpdateShotCirclePosition({1, 0, -8});
    rig.Circle.StopShrinking();
    rig.OpenAndShrink();
    EXPECT_NEAR(rig.Circle.ShotCircleRadius(), 0.98f, 1e-5f);
}

TEST(ShotCircle, ANewAimMayKeepWhatTheOpenCircleHasShrunk) {
    PlainCircle rig;
    rig.OpenAndShrink();
    rig.Steps(5);
    const ShotPoint point({}, ShotTypes::Difficult, 1, ShotCircleModifierType::UsePreviousShotCircle);
    EXPECT_NEAR(rig.Circle.CalcShotCircleRadius(point, 1), 1.42f, 1e-5f);

    rig.Circle.Hide();
    EXPECT_EQ(rig.Circle.CalcShotCircleRadius(point, 1), 1.5f);
}

TEST(ShotCircle, ARingWiderThanTheCircleIsTheDisc) {
    PlainCircle rig;
    for (const auto& [radius, draws] : {std::pair(1.0f, 2), std::pair(0.2f, 1)}) {
        rig.Open(radius);
        const int before = Grid::GameplayRandomGenerator->Iteration();
        EXPECT_THAT(rig.Circle.GetrandomPosInShotCircleRing({0, 0, -8}, {0, 1, 12}, 0.3f), IsNear(0, 0, -8, radius));
        EXPECT_EQ(Grid::GameplayRandomGenerator->Iteration() - before, draws);
    }
}

TEST(ShotCircle, TellsWhereAndHowLikelyItMisses) {
    PlainCircle rig;
    const Area& half = Grid::JDG->GetTargetShotArea(TopPlayer, /*isServing*/ false);
    const glm::vec3 corner = half.BottomLeftPos();

    rig.Open(1);
    EXPECT_FALSE(rig.Circle.IsShotCircleOutOfAreaBox({0, 0, -0.5f}, half));  // the net's side does not count
    EXPECT_THAT(rig.Circle.FindPointOutOfAreaBox({0, 0, -11.5f}, half), testing::Optional(IsNear(0, 0, -12.5f)));
    EXPECT_THAT(rig.Circle.FindPointOutOfAreaBox(corner, half), testing::Optional(IsNear(corner - glm::vec3(1, 0, 0))));
    EXPECT_NEAR(rig.Circle.CalcMissProbability({corner.x + 0.9f, 0, -6}, half), 0.019f, 0.001f);
    EXPECT_NEAR(rig.Circle.CalcMissProbability({corner.x + 0.6f, 0, -6}, half), 0.142f, 0.001f);

    rig.Open(0);
    EXPECT_EQ(rig.Circle.CalcMissProbability({0, 0, -6}, half), 0);
    EXPECT_EQ(rig.Circle.CalcMissProbability({6, 0, -6}, half), 1);
}
