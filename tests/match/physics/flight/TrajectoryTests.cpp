#include <gtest/gtest.h>

#include "engine/base/Exception.h"
#include "engine/base/Format.h"
#include "match/physics/flight/FlightSummary.h"
#include "match/physics/flight/TennisBall.h"
#include "support/VectorMatchers.h"

namespace {

using namespace flight;

const BounceSurface Clay(SurfaceType::Clay);

Trajectory Drive(float topspin = 0) {
    return Trajectory::ToGround({{0, 1, -11}, {0, 5, 25}, {topspin, 0, 0}});
}

TEST(TennisBall, ItsConstantsHaveTheBitsThatRecordingsRestOn) {
    EXPECT_EQ(TennisBall::Cdf1, 0.0394681692f);
    EXPECT_EQ(TennisBall::I, 3.41401501e-5f);
    EXPECT_EQ(Clay.muS, std::nextafter(0.55f, 0.0f));
    EXPECT_EQ(BounceSurface(SurfaceType::Acrilic).e, std::nextafter(0.77f, 1.0f));
    EXPECT_THROW(BounceSurface(static_cast<SurfaceType>(3)), engine::Exception);
}

TEST(TennisBall, TopspinPullsItDownAndUnderspinCarriesIt) {
    const glm::vec3 velocity(0, 0, 20);
    EXPECT_THAT(TennisBall::acceleration(velocity, {}), IsNear(0, -9.81f, -8.6830f));
    EXPECT_THAT(TennisBall::acceleration(velocity, {100, 0, 0}), IsNear(0, -11.065f, -10.117f));
    EXPECT_THAT(TennisBall::acceleration(velocity, {-300, 0, 0}), IsNear(0, -6.8074f, -12.071f));
}

TEST(TennisBall, TheGroundTurnsSomeOfItsSpeedIntoSpin) {
    const GeometricInfo dropped = TennisBall::bounce({{0, 0, 5}, {0, -10, 0}, {}}, Clay);
    EXPECT_THAT(dropped.velocity, IsNear(0, 8, 0));
    EXPECT_THAT(dropped.omega, IsNear(0, 0, 0));

    const GeometricInfo along = TennisBall::bounce({{0, 0, 5}, {0, -10, 20}, {}}, Clay);
    EXPECT_THAT(along.velocity, IsNear(0, 8, 11.75f));
    EXPECT_THAT(along.omega, IsNear(454.55f, 0, 0, 0.01f));

    const GeometricInfo across = TennisBall::bounce({{0, 0, 5}, {20, -10, 0}, {}}, Clay);
    EXPECT_THAT(across.omega, IsNear(0, 0, -454.55f, 0.01f));
}

TEST(TennisBall, TheNetThrowsBackATwentieth) {
    const GeometricInfo netted = TennisBall::bounce({{1, 0.5f, 0.04f}, {2, -4, 20}, {100, 0, 0}}, Clay);
    EXPECT_THAT(netted.velocity, IsNear(0.1f, -0.2f, -1));
    EXPECT_EQ(netted.omega, glm::vec3(0));

    for (const glm::vec3& elsewhere : {glm::vec3(0, 0.09f, 0), glm::vec3(0, 0.95f, 0), glm::vec3(0, 0.5f, -0.06f)}) {
        EXPECT_FALSE(TennisBall::IsNetContact(elsewhere));
    }
}

TEST(Trajectory, AFreeFlightCrossesTheNetAndLandsWhereItWasMeasured) {
    const Trajectory drive = Drive();
    EXPECT_NEAR(drive.netHeight(0).height, 2.052, 0.001);
    EXPECT_NEAR(drive.netHeight(0).time, 0.4993, 0.001);
    EXPECT_NEAR(drive.evaluatePos(drive.bounceTime()).z, 10.865, 0.001);
    EXPECT_NEAR(drive.bounceTime(), 1.1250, 0.001);
    EXPECT_NEAR(Drive(/*topspin*/ 250).end().position.z, 6.231, 0.001);

    const Trajectory second = drive.AfterBounce(Clay);
    EXPECT_THAT(second.speed(), IsNear(0, 4.613f, 9.791f));
    EXPECT_THAT(second.begin().omega, IsNear(314.5f, 0, 0, 0.05f));
    EXPECT_NEAR(second.end().position.z, 17.97, 0.005);
    EXPECT_NEAR(drive.AfterBounce(BounceSurface(SurfaceType::Grass)).end().position.z, 18.73, 0.005);
}

TEST(Trajectory, TheBallComesDownAgainAfterAHardSmash) {
    const Trajectory rebound = Trajectory::ToGround({{0, 2.8f, -1}, {0, -22, 30}, {}}).AfterBounce(Clay);
    EXPECT_NEAR(rebound.end().position.y, 0, 0.001);
    for (float time = 0.02f; time < rebound.bounceTime(); time += 0.02f) {
        const GeometricInfo state = rebound.evaluate(time);
        ASSERT_TRUE(state.position.y > 0 && state.position.y < 12 && state.velocity.z > 0) << "at " << time;
    }
}

TEST(FlightSummary, FindsBothCrossingsOfAHeightAndTheTopBetweenThem) {
    const FlightSummary summary = FlightSummary::create(Drive(), Clay, 1.5f, 0);
    ASSERT_TRUE(summary.rising && summary.falling);
    EXPECT_NEAR(summary.rising->position.y, 1.5, 0.001);
    EXPECT_NEAR(summary.falling->position.y, 1.5, 0.001);
    EXPECT_LT(summary.rising->time, summary.top.time);
    EXPECT_LT(summary.top.time, summary.falling->time);
    EXPECT_NEAR(Drive().evaluate(summary.top.time).velocity.y, 0, 0.01);
}

TEST(FlightSummary, ACrossingThatDoesNotHappenIsNone) {
    const FlightSummary belowTheStrike = FlightSummary::create(Drive(), Clay, 0, 0);
    EXPECT_FALSE(belowTheStrike.rising);
    EXPECT_NEAR(belowTheStrike.falling.value().time, Drive().bounceTime(), 0.001);

    const FlightSummary aboveTheTop = FlightSummary::create(Drive(), Clay, 2.5f, 0);
    EXPECT_FALSE(aboveTheTop.rising || aboveTheTop.falling);

    const PositionInTime topOfASmash = FlightSummary::highest(Trajectory::ToGround({{0, 3, -2}, {0, -5, 25}, {}}));
    EXPECT_EQ(topOfASmash.time, 0);
    EXPECT_THAT(topOfASmash.position, IsNear(0, 3, -2));
    EXPECT_EQ(topOfASmash.ToString(), "(" + engine::ToText(glm::vec3(0, 3, -2)) + " - 0)");
}

TEST(FlightSummary, TimesAfterABounceCountFromTheStrike) {
    const Trajectory second = Drive().AfterBounce(Clay);
    const PositionInTime rising = FlightSummary::create(Drive(), Clay, 0.5f, 1).rising.value();
    EXPECT_THAT(second.evaluatePos(rising.time - Drive().bounceTime()), IsNear(rising.position));

    const PositionInTime level = FlightSummary::closestTo(Drive(), Clay, {0, 0, 13});
    EXPECT_TRUE(level.valid);
    EXPECT_NEAR(level.position.z, 13, 0.01);
    EXPECT_THAT(second.evaluatePos(level.time - Drive().bounceTime()), IsNear(level.position));
}

TEST(FlightSummary, APointBeyondThreeBouncesIsNotReached) {
    const Trajectory second = Drive().AfterBounce(Clay);
    const Trajectory third = second.AfterBounce(Clay);

    EXPECT_TRUE(FlightSummary::closestTo(Drive(), Clay, {0, 0, third.end().position.z - 0.1f}).valid);
    const PositionInTime beyond = FlightSummary::closestTo(Drive(), Clay, {0, 0, third.end().position.z + 0.1f});
    EXPECT_FALSE(beyond.valid);
    EXPECT_EQ(beyond.position, third.end().position);
    EXPECT_EQ(beyond.time, Drive().bounceTime() + second.bounceTime() + third.bounceTime());
}

}  // namespace
