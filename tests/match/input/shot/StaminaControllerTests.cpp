#include "match/input/shot/StaminaController.h"

#include <gmock/gmock.h>

#include "core/session/Grid.h"
#include "core/util/RandomGenerator.h"
#include "data/profile/PlayerData.h"
#include "data/skills/UserParametrInfo.h"
#include "match/character/motion/AnimatedMovementSystem.h"
#include "match/referee/Judge.h"
#include "support/TestPoint.h"

using enum PlayerCourtSides;
using Source = StaminaController::StaminaModifierSource;

namespace {

void SetStaminaSkill(Character& character, bool isHighest) {
    const std::int32_t level = isHighest ? Data::UserParametrInfo::Of(SkillPointType::Stamina).MaxValue : 1;
    character.PlayerData()->FinalSkills.SetSkillValue(SkillPointType::Stamina, level);
}

}  // namespace

TEST(StaminaController, AReturnCostsItsRunAndItsStroke) {
    TestPoint point;
    StaminaController& stamina = point.Receiver().StaminaController();
    const AnimatedMovementSystem& movement = *point.Player(TopPlayer).AnimatedMovementSystem;
    EXPECT_EQ(stamina.StaminaPercents(), 1);
    engine::EventLog changes{StaminaController::StaminaModified_E};

    point.Serve();
    point.Player(TopPlayer).SetPosition(point.Player(TopPlayer).RootTransform().Position() + glm::vec3(0, 0, 2));
    point.Receiver().SetNextHitPoint(std::make_shared<ShotPoint>(glm::vec3(0, 0, -8), ShotTypes::Lob));
    point.StepsUntil([&] { return movement.CurrentMotion() != nullptr; });
    ASSERT_TRUE(movement.CurrentMotion());
    movement.CurrentMotion()->MotionParametrs.DesiredMotionSpeed = 100;
    stamina.Update();
    const float costPerMetre = stamina.RESPONCE_STAMINA_REDUCE_MODIFIER;
    EXPECT_FLOAT_EQ(stamina.PerFrameStaminaModifier(), -0.02f * costPerMetre * point.Player(TopPlayer).RunningSpeed());
    movement.CurrentMotion()->MotionParametrs.DesiredMotionSpeed = -1;
    stamina.Update();
    EXPECT_FLOAT_EQ(stamina.PerFrameStaminaModifier(), -0.02f * costPerMetre * 5);
    point.AwaitStrike();

    std::vector<std::pair<PlayerCourtSides, Source>> costs;
    for (int i = 0; i < changes.Count(); ++i) costs.emplace_back(changes[i].CourtSide, changes[i].Source);
    EXPECT_THAT(costs,
                testing::ElementsAre(std::pair(BottomPlayer, Source::ServeShot), std::pair(TopPlayer, Source::Responce),
                                     std::pair(TopPlayer, Source::LobShot)));
    EXPECT_FLOAT_EQ(changes[0].Amount, -1.5f * point.Server().StaminaController().StaminaModificationReduceCoeff());
}

TEST(StaminaController, BreaksGiveBackByTheirLength) {
    using Status = LastBallStatusType;
    const struct {
        bool isTiebreakOnly;
        GoalReasonTypes reason;
        Status status;
        float newServes, shareOfMaximum;
    } cases[] = {
        {true, GoalReasonTypes::None, Status::None, 0, 0},
        {true, GoalReasonTypes::Common, Status::GameWon, 0.5f, 0},
        {false, GoalReasonTypes::NetShot, Status::None, 0.5f, 0},
        {false, GoalReasonTypes::Common, Status::GameWon, 0, 0.5f},
        {false, GoalReasonTypes::Common, Status::SetWon, 0, 0.8f},
    };
    for (const auto& c : cases) {
        SCOPED_TRACE(&c - cases);
        TestMatch match({.IsTiebreakOnly = c.isTiebreakOnly});
        SetStaminaSkill(match.Player(TopPlayer), /*isHighest*/ true);
        StaminaController& stamina = match.Player(TopPlayer).GameBehaviour()->StaminaController();
        stamina.SetCustomStaminaValue(0);

        // The referee's own record, with another history.
        const auto rewrite = [&](const NewServeEventArgs& serve) {
            const_cast<NewServeEventArgs&>(serve).GoalReason = c.reason;
            const_cast<NewServeEventArgs&>(serve).LastBallStatusType = c.status;
        };
        const engine::Connection first = Judge::NewServe_E.Connect(rewrite, /*order*/ -10);
        Grid::JDG->NewServeMatch();
        EXPECT_NEAR(stamina.Stamina(), c.newServes * stamina.NEW_SERVE_STAMINA_MODIFIER + c.shareOfMaximum * 78, 0.01f);
    }
}

TEST(StaminaController, StandingRestoresOnlyDuringARally) {
    TestPoint point;
    StaminaController& stamina = point.Receiver().StaminaController();
    stamina.SetCustomStaminaValue(10);
    point.Steps(50);
    EXPECT_EQ(stamina.Stamina(), 10);

    point.Receiver().ForceGameState(GameStates::RecoveryMovement);
    point.Steps(50);
    EXPECT_NEAR(stamina.Stamina(), 11, 0.001f);

    stamina.IsModifyStaminaWithGameEvents = false;
    point.Steps(50);
    EXPECT_NEAR(stamina.Stamina(), 11, 0.001f);
}

TEST(StaminaController, EveryPlannedReturnDrawsOnceAndOnlyTheTiredAreSlowed) {
    TestPoint point;
    StaminaController& stamina = point.Receiver().StaminaController();
    for (const float share : {1.0f, 0.0f}) {
        stamina.SetCustomStaminaValueNormalized(share);
        engine::EventLog effects{StaminaController::StaminaEffect_E};
        const int before = Grid::GameplayRandomGenerator->Iteration();
        for (int plan = 0; plan < 200; ++plan) {
            bool isSlowed = false;
            const float speed = stamina.CalcSpeedDecreaseNoramlCoeff(isSlowed);
            EXPECT_EQ(speed < 1, isSlowed);
        }
        EXPECT_EQ(Grid::GameplayRandomGenerator->Iteration() - before, 200);
        EXPECT_EQ(effects.Count() > 100, share == 0);
        EXPECT_EQ(effects.Count() == 0, share == 1);
    }
}

TEST(StaminaController, AFastRecoveryNeedsEnoughForItsStartAndTwoMetres) {
    TestPoint point;
    SetStaminaSkill(point.Player(TopPlayer), /*isHighest*/ false);
    StaminaController& stamina = point.Receiver().StaminaController();
    engine::EventLog effects{StaminaController::StaminaEffect_E};

    stamina.SetCustomStaminaValue(1.11f);
    EXPECT_TRUE(stamina.IsEnoughStaminaForFastRecovey());
    stamina.SetCustomStaminaValue(1.09f);
    EXPECT_FALSE(stamina.IsEnoughStaminaForFastRecovey());
    EXPECT_EQ(effects.Count(), 1);
}
