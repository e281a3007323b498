#include "match/input/shot/PowerShotController.h"

#include <gtest/gtest.h>

#include "ai/wall/WallAI.h"
#include "engine/math/Math.h"
#include "engine/scene/Clock.h"
#include "support/TestPoint.h"

using enum PowerShotStates;

namespace {

/// Returns in the step of the serve. From then on two walls play gently through the middle.
void StartLongRally(TestPoint& point) {
    for (const PlayerCourtSides side : {point.ServerSide, point.ReceiverSide}) {
        Character& player = point.Player(side);
        player.SetCommander(CommanderTypes::WallAI);
        player.WallAI->TargetShotPointType = WallAI::TargetShotPointsType::MiddlePoints;
        player.WallAI->SetChooseDetermenisticActions(true);
        player.GameBehaviour()->IsUseShotCircle = false;
    }
    point.Serve();
}

}  // namespace

TEST(PowerShotController, IsReadyOneStepAfterTheRechargeTime) {
    const int recharge = engine::RoundToInt(PowerShotController::POWER_SHOT_RECHARGE_TIME / engine::Clock::Step);
    TestPoint point;
    PowerShotController& power = point.Receiver().PowerShotController();
    point.Steps(20);
    EXPECT_EQ(power.State(), RechargingDelay);

    StartLongRally(point);
    point.Steps(recharge / 2);
    EXPECT_NEAR(power.RechargePercents(), 50, 0.5f);
    power.TryActivatePowerShot();
    EXPECT_EQ(power.State(), Recharging);

    EXPECT_EQ(recharge / 2 + point.StepsUntil([&] { return power.State() == ReadyToUse; }), recharge + 1);
    power.TryActivatePowerShot();
    EXPECT_EQ(power.State(), Activated);
}

TEST(PowerShotController, TheChargeEndsWithThePoint) {
    TestPoint point;
    PowerShotController& power = point.Server().PowerShotController();
    point.Serve();
    EXPECT_EQ(power.State(), Recharging);
    point.Receiver().PowerShotController().ForceActivatePowerShot();

    point.WinPoint(point.ServerSide);
    EXPECT_EQ(point.Receiver().PowerShotController().State(), RechargingDelay);
    point.Steps(300);
    EXPECT_EQ(power.State(), RechargingDelay);
}

TEST(PowerShotController, AnActivatedChargeIsSpentOnce) {
    TestPoint point;
    PowerShotController& power = point.Server().PowerShotController();
    float factor = 1;
    EXPECT_FALSE(power.TryUsePowerShot(factor, 0.5f));

    power.ForceActivatePowerShot();
    EXPECT_TRUE(power.TryUsePowerShot(factor, 1.5f));
    EXPECT_FALSE(power.TryUsePowerShot(factor, 1.5f));
    EXPECT_FLOAT_EQ(factor, 1 + power.PowerUpRange.Max);
    EXPECT_EQ(power.State(), Recharging);
}

TEST(PowerShotController, OnlyTheOwnersPerfectSwipeSpendsTheCharge) {
    TestPoint point;
    point.Server().PowerShotController().ForceActivatePowerShot();
    point.Receiver().PowerShotController().ForceActivatePowerShot();

    point.OrderServe(TimingState::Perfect);
    const auto swipe = std::make_shared<ShotPoint>(glm::vec3(0, 0, -8), ShotTypes::None);
    swipe->ShotPointTiming = TimingState::Perfect;
    point.Receiver().SetNextHitPoint(swipe);

    EXPECT_EQ(point.Server().PowerShotController().State(), Activated);
    EXPECT_EQ(point.Receiver().PowerShotController().State(), Recharging);
}

TEST(PowerShotController, AChargeMakesTheNextStrokeStrongerAndAPerfectOneKeepsItsOwnPower) {
    for (const TimingState timing : {TimingState::Late, TimingState::Perfect}) {
        for (const bool isActivated : {false, true}) {
            TestPoint point;
            if (isActivated) point.Receiver().PowerShotController().ForceActivatePowerShot();
            ShotPoint swipe({0, 0, -8}, ShotTypes::None);
            swipe.ShotPointTiming = timing;

            const HitInfo hit = point.ServeAndReturn(swipe).HitInfo;
            EXPECT_EQ(hit.IsPowerShot, isActivated || timing == TimingState::Perfect);
            EXPECT_EQ(hit.Power > swipe.Power, isActivated && timing != TimingState::Perfect);
        }
    }
}
