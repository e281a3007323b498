#include <gtest/gtest.h>

#include <bit>

#include "match/physics/flight/Aim.h"
#include "match/physics/flight/FlightSummary.h"
#include "match/physics/flight/LobPlanner.h"
#include "match/physics/flight/PhysicConsts.h"
#include "support/AllocationCounter.h"
#include "support/RandomStrikes.h"
#include "support/VectorMatchers.h"

namespace {

using namespace flight;
using enum ShotTypes;

constexpr float FarBehindTheCourt = PhysicConsts::courtLength + 20;
constexpr StrikerSkills Skills{
    .Power = 0.8f, .Spin = 0.5f, .VolleySkill = 0.5f, .SmashShare = 0.5f, .BackhandPower = 80, .ServePower = 45};

LaunchLimits LimitsOf(const Stroke& stroke, glm::vec3 aim = {0, 0, 9}, glm::vec3 from = {0, 1.2f, -11}) {
    return CalcMaximumVelocityAndSpin(stroke, Skills, RandomStrikes::Tuning(), aim, from);
}

AimRequest Request(float vMax, glm::vec3 target, glm::vec3 netPoint = {0, 1.04f, 0}) {
    return {.Start = {1, 1, -11},
            .NetPoint = netPoint,
            .Target = target,
            .Limits = {.vMax = vMax, .topSpinMax = 250, .underSpinMax = 200}};
}

TEST(Aim, AShortLobThatIsLowOverTheNetEndsThere) {
    AimRequest lob = Request(/*vMax*/ 27, {3.519f, 0, 1.693f}, {0, 2.5f, -5.793f});
    lob.Start = {-0.247f, 1.547f, -13.279f};
    lob.Limits.topSpinMax = lob.Limits.underSpinMax = 0;

    const glm::vec3 end = Aim(lob).Segment.end().position;
    EXPECT_NEAR(end.z, 0, 0.01);
    EXPECT_NEAR(end.y, 0.916, 0.02);
}

TEST(LaunchLimits, EachKindOfShotHasItsOwnSpeedAndSpin) {
    constexpr auto Forehand = ShotHandTypes::Forehand;
    const struct {
        Stroke stroke;
        float speed, topspin, underspin;
    } cases[] = {
        {{TopSpin, Forehand, 1}, 27.2f, 250, 200},
        {{TopSpin, ShotHandTypes::Backhand, 1}, 21.76f, 200, 160},
        {{TopSpin, Forehand, 0.1f}, 12, 250, 200},
        {{TopSpin, Forehand, 1, TopSpin, 20, 0.25f}, 27.2f + 2.5f, 250, 200},
        {{TopSpin, Forehand, 1, Serve, 20, 0.25f}, 27.2f + 1.5f, 250, 200},
        {{TopSpin, Forehand, 2}, 38, 250, 200},
        {{Slice, ShotHandTypes::Backhand, 1}, 21.76f, 200, 400},
        {{Lob, Forehand, 1}, 27.2f, 0, 0},
        {{Smash, Forehand, 1}, 25, 0, 200},
        {{Serve, Forehand, 1}, 45, 250, 200},
        {{Serve, Forehand, 3}, 60, 250, 200},
        {{Volley, Forehand, 1}, 16.32f, 150, 120},
        {{QuickVolley, Forehand, 1}, 15.232f, 140, 112},
        {{DifficultStretchVolley, Forehand, 1, TopSpin, 20, 0.2f}, 14.144f, 130, 104},
        {{Difficult, Forehand, 1, TopSpin, 20, 0.2f}, 18, 250, 200},
    };
    for (const auto& c : cases) {
        SCOPED_TRACE(engine::Format("{0} at power {1}", c.stroke.ShotType, c.stroke.Power));
        const LaunchLimits limits = LimitsOf(c.stroke);
        EXPECT_NEAR(limits.DesiredSpeed, c.speed, 0.001);
        EXPECT_NEAR(limits.topSpinMax, c.topspin, 0.001);
        EXPECT_NEAR(limits.underSpinMax, c.underspin, 0.001);
    }
}

TEST(LaunchLimits, AWeakShotGetsTheSpeedThatItsDistanceNeeds) {
    const Stroke weak{.ShotType = TopSpin, .Power = 0.1f};
    const auto byRuleOfThumb = [](float distance) { return std::sqrt(distance * 2.5f * 9.81f); };

    const LaunchLimits far = LimitsOf(weak, {0, 0, 12});
    EXPECT_FLOAT_EQ(far.vMax, byRuleOfThumb(23));
    EXPECT_FLOAT_EQ(far.Excess(), byRuleOfThumb(23) - 12);

    const float halfway = (RequiredForLengthAdv(std::sqrt(120.0f), -1) + byRuleOfThumb(std::sqrt(120.0f))) / 2;
    EXPECT_NEAR(LimitsOf(weak, {0, 0, std::sqrt(120.0f) - 5}, {0, 1, -5}).ClampedSpeed, halfway, 0.001);

    // Ballistics has no answer for a level shot, nor for one along the net.
    EXPECT_FLOAT_EQ(LimitsOf(weak, {0, 0, 3}, {0, 0, -3}).ClampedSpeed, byRuleOfThumb(6));
    EXPECT_FLOAT_EQ(LimitsOf(weak, {4, 0, -3}, {0, 1.2f, -3}).ClampedSpeed, byRuleOfThumb(4));
}

TEST(Aim, ASlowShotFliesFlatAtItsLimitWithoutSpin) {
    const AimedFlight aimed = Aim(Request(24, {-2, 0, 10}));
    EXPECT_THAT(aimed.Segment.end().position, IsNear(-2, 0, 10, 0.02f));
    EXPECT_NEAR(aimed.HitSpeed, 24, 0.24);
    EXPECT_EQ(aimed.Spin, 0);
    EXPECT_GT(aimed.Segment.netHeight(0).height, 1.04f);
}

TEST(Aim, AFastShotSkimsTheNetPointWithSpin) {
    const AimedFlight deep = Aim(Request(45, {-2, 0, 8}));
    EXPECT_THAT(deep.Segment.end().position, IsNear(-2, 0, 8, 0.02f));
    EXPECT_NEAR(deep.Segment.netHeight(0).height, 1.04, 0.05);
    EXPECT_LT(deep.HitSpeed, 45);
    EXPECT_EQ(deep.Spin, 250);

    EXPECT_EQ(Aim(Request(45, {0, 0, 3})).Spin, -200);

    AimRequest slice = Request(22, {0, 0, 9});
    slice.IsSlice = true;
    EXPECT_EQ(Aim(slice).Spin, -200);
}

TEST(Aim, ATargetAtTheNetIsMovedBeyondIt) {
    EXPECT_THAT(Aim(Request(30, {1, 0, -1})).Segment.end().position, IsNear(1, 0, 1.5f, 0.02f));
}

TEST(Aim, ALowNetPointEndsTheFlightInTheNet) {
    const AimedFlight aimed = Aim(Request(45, {1, 0, 4}, {0, 0.6f, 0}));
    EXPECT_THAT(aimed.Segment.end().position, IsNear(1, 0.6f, 0, 0.1f));
    EXPECT_EQ(aimed.Error, AimHintInfo::NeverAccepted);
    EXPECT_EQ(aimed.RescuedBy, AimedFlight::Rescue::None);
}

TEST(Aim, EveryFlightIsFiniteLastsAndEndsOnTheGroundOrAtTheNet) {
    RandomStrikes strikes(1, FarBehindTheCourt);
    const BounceSurface clay(SurfaceType::Clay);
    std::map<AimedFlight::Rescue, int> rescues;
    for (int i = 0; i < 400'000; ++i) {
        const AimedFlight aimed = Aim(strikes.Next());
        const Trajectory& segment = aimed.Segment;
        const glm::vec3 end = segment.evaluatePos(segment.bounceTime());
        const bool isOnGround = std::abs(end.y) < 0.011f;
        const bool isAtNet = std::abs(end.z) < 0.05f && end.y > 0 && end.y < PhysicConsts::netHeight;
        ASSERT_TRUE(engine::IsFinite(end) && std::isfinite(aimed.HitSpeed) && segment.bounceTime() > 0 &&
                    (isOnGround || isAtNet))
            << "strike " << i << " ends at " << engine::ToText(end);
        const Trajectory second = segment.AfterBounce(clay);
        ASSERT_TRUE(second.IsSound() && second.AfterBounce(clay).IsSound()) << "the bounces of strike " << i;
        ++rescues[aimed.RescuedBy];
    }
    EXPECT_EQ(rescues.size(), 4u) << "a way of rescue was never needed, and so not tested";
}

TEST(Aim, AFlightThatWasSoundIsLeftAsItIs) {
    RandomStrikes strikes(2, FarBehindTheCourt);
    for (int i = 0; i < 5000; ++i) {
        const AimRequest request = strikes.Next();
        AimHintInfo solver(request);
        for (int step = 0; step < AimHintInfo::maxSteps; ++step) solver.refine();
        solver.checkNetHeight();
        const Trajectory& found = *solver.result();
        const bool isLikeAStroke =
            found.speed().z * request.Start.z < 0 && glm::length(found.speed()) < 1.5f * request.Limits.vMax;
        if (found.IsSound() && isLikeAStroke && (request.NetPoint.z == 0 || found.netHeight(0).height > 1)) {
            ASSERT_EQ(Aim(request).Segment.end().position, solver.result()->end().position);
        }
    }
}

TEST(Aim, TenThousandStrikesGiveTheSameBitsInEveryBuild) {
    std::uint64_t hash = 0xCBF29CE484222325;
    const auto mix = [&hash](glm::vec3 values) {
        for (int i = 0; i < 3; ++i) {
            // The sign of a NaN is the compiler's choice.
            hash = (hash ^ (std::isnan(values[i]) ? 0 : std::bit_cast<std::uint32_t>(values[i]))) * 0x100000001B3;
        }
    };
    RandomStrikes strikes(3, FarBehindTheCourt);
    for (int i = 0; i < 10'000; ++i) {
        const AimRequest request = strikes.Next();
        const AimedFlight aimed = Aim(request);
        const BounceSurface surface(static_cast<SurfaceType>(i % 3));
        const LobPlanner lob(request.Start, request.Target, {request.Target * 0.4f, 5, 0.8f, 2.5f});
        mix(aimed.Segment.speed());
        mix(aimed.Segment.end().position);
        mix(FlightSummary::create(aimed.Segment, surface, 1, 1).top.position);
        mix(FlightSummary::closestTo(aimed.Segment, surface, request.Target * 1.3f).position);
        mix({aimed.HitSpeed, aimed.Error, lob.ChooseHeight(2.5f, 4, 6)});
    }
    // Another number means that stored recordings no longer replay.
    EXPECT_EQ(hash, 0x443FFBAD7AE04C25u);
}

TEST(Aim, AllocatesNothing) {
    RandomStrikes strikes(4, FarBehindTheCourt);
    const BounceSurface surface(SurfaceType::Clay);
    const AllocationCounter allocations;
    for (int i = 0; i < 1000; ++i) {
        const Trajectory segment = Aim(strikes.Next()).Segment;
        FlightSummary::create(segment, surface, 1, 1);
        FlightSummary::closestTo(segment, surface, {0, 0, 12});
    }
    EXPECT_EQ(allocations.Count(), 0);
}

LobPlanner LobAgainst(glm::vec3 opponent, float smashHeight = 2.5f, glm::vec3 target = {0, 0, 10}) {
    return {{0, 1, -10}, target, {opponent, /*speed*/ 5, /*backpedaling*/ 0.8f, smashHeight}};
}

TEST(LobPlanner, PlaysHighOverAnOpponentAtTheNetAndLowToHurryOneWhoWaits) {
    // Over 20 m, 5 m is the lob of 45 degrees; higher ones are judged as their flat twins and never win.
    EXPECT_NEAR(LobAgainst({0, 0, 1.5f}).ChooseHeight(2.5f, 4, 6), 5, 0.001);
    EXPECT_EQ(LobAgainst({0, 0, 11}).ChooseHeight(2.5f, 4, 6), 2.5f);

    const LobPlanner againstASprinter({0, 1, -10}, {0, 0, 10}, {{0, 0, 9}, /*speed*/ 9, 0.8f, 2.5f});
    EXPECT_NEAR(againstASprinter.ChooseHeight(2.5f, 4, 6), 5, 0.001);
}

TEST(LobPlanner, MeetsTheBallWhereItFallsIntoReachOrElseWhereItPassesNearest) {
    // A lob 4 m high lasts 1.806 s and falls through 3 m after three quarters of its way, at z = 5.
    const LobPlanner::Chase over = LobAgainst({0, 0, 2}, 3).CalcSuggestedLobHeightCore(4);
    EXPECT_TRUE(over.IsBackRun);
    EXPECT_NEAR(over.Run, (1.806 * 0.75 - 0.15) * 5, 0.01);
    EXPECT_NEAR(over.Margin, std::hypot(3, 0.25) - over.Run, 0.01);

    const LobPlanner::Chase within = LobAgainst({0, 0, 2}, 5).CalcSuggestedLobHeightCore(4);
    EXPECT_NEAR(within.Run, 1.806 * 0.6 * 5, 0.01);
}

TEST(LobPlanner, ALobAimedAtTheNetLineGetsAnAnswer) {
    EXPECT_GE(LobAgainst({0, 0, 5}, 3, {0, 0, 0}).ChooseHeight(2.5f, 4, 6), 2.5f);
}

}  // namespace
