#include <gtest/gtest.h>

#include <cmath>

#include "TestAgent.h"

namespace AgentTest {
namespace {

const Moment Rally;
const Moment FirstServe{.State = Serving, .Own{1, -12.5f}};
const Moment AfterStroke{.State = Recovering, .Own{3, -12}, .Landing{-2, 9}};
constexpr Place Left{-3, 9}, Right{3, 9};

TEST(Agent, IsCreatedForASideWithItsParameters) {
    EXPECT_EQ(ACAgent::CreateAgent("Umpire", ""), 0u);
    EXPECT_EQ(ACAgent::CreateAgent(nullptr, ""), 0u);
    EXPECT_EQ(ACAgent::CreateAgent("TopPlayer", nullptr), 0u);

    const ACAgent::Id gone = TestAgent().Id;
    const TestAgent agent(/*isBottom*/ true, "a note\nOne=1\r\nWord=x\nHalf=1.5\nLess=-3");
    EXPECT_GT(agent.Id, gone);
    const std::pair<const char*, int> parameters[] = {{"One", 1}, {"Word", 0}, {"Half", 0}, {"Less", -3}, {"No", 0}};
    for (const auto& [name, value] : parameters) EXPECT_EQ(ACAgent::GetAgentParameter(agent.Id, name), value) << name;
    EXPECT_EQ(ACAgent::GetKnowledgeSize2(gone), 0u);
}

TEST(Agent, RepeatsWhatItWasShownWithinItsRanges) {
    const struct {
        const char* Name;
        Moment When;
        Deed Shown, Answer;
    } cases[] = {
        {"a serve",
         FirstServe,
         {.Target{-2.5f, 6}, .Shot = Serve, .Timing = Late, .Precision = 0.75f, .ServePosition{2, -12}},
         {.Target{-2.5f, 6}, .Shot = Serve, .Timing = Late, .Power = 1, .Precision = 0.75f, .ServePosition{2, -12.5f}}},
        {"a serve into the wrong box, with a timing that the game refuses",
         FirstServe,
         {.Target{2, 9}, .Shot = Serve, .Timing = Good, .Precision = 7},
         {.Target{-0.1f, 6.3f}, .Shot = Serve, .Power = 0.5f, .Precision = 1, .ServePosition{0, -12.5f}}},
        {"the receiver never waits",
         {.State = Receiving},
         {.Type = Move, .Target{3, -13}, .Delay = 0.5f},
         {.Type = Move, .Target{3, -13}}},
        {"a recovery, less the time that its order took to show",
         AfterStroke,
         {.Type = Move, .Target{1, -12}, .IsFast = true, .Distance = 2, .Delay = 0.56f},
         {.Type = Move, .Target{1, -12}, .IsFast = true, .Delay = 0.5f}},
        {"no recovery",
         AfterStroke,
         {.Type = Move, .Target{-1, -9}, .Distance = 0.2f},
         {.Type = Move, .Target{3, -12}}},
        {"an early stroke keeps its power shot",
         {.IsHalfWay = false},
         {.Target = Left, .Shot = Lob, .IsPowered = true},
         {.Target = Left, .Shot = Lob}},
        {"a late stroke",
         Rally,
         {.Target{50, 1}, .Shot = Volley, .Timing = PerfectSwipe, .IsPowered = true},
         {.Target{7, 4}, .Timing = Perfect, .IsPowered = true, .KeepsCircle = true}},
        {"a timed slice",
         Rally,
         {.Target{0, 1}, .Shot = Slice, .Timing = Early},
         {.Target{0, 2}, .Shot = Slice, .Timing = Early, .KeepsCircle = true}},
    };
    for (const auto& c : cases) {
        SCOPED_TRACE(c.Name);
        TestAgent agent;
        agent.Watch(c.When, c.Shown);
        EXPECT_EQ(agent.Ask(c.When), c.Answer);
    }
}

TEST(Agent, IgnoresPairsThatMakeNoSense) {
    const Bytes frame = Rally.Frame(), stroke = Deed{.Target = Left}.Record();
    TestAgent agent;
    agent.WatchBytes(Bytes(frame.begin(), frame.end() - 1), stroke);
    agent.WatchBytes(frame, Bytes(stroke.begin(), stroke.end() - 1));
    agent.Watch({.Own{NAN, 0}}, {.Target = Left});
    agent.Watch(Rally, {.Target{INFINITY, 9}});
    agent.Watch({.State = NotInGame}, {.Target = Left});
    agent.Watch(Rally, {.Type = Move, .Target{0, -12}});
    agent.Watch(Rally, {.Target = Left, .Shot = Serve});
    agent.Watch(FirstServe, {.Target = Left});
    agent.Watch(AfterStroke, {.Target = Left});
    EXPECT_EQ(agent.Cases(), 0u);
}

TEST(Agent, WithoutAnAnswerStillWritesTheWholeRecord) {
    TestAgent agent(/*isBottom*/ false);
    agent.Watch(FirstServe, {.Target{2, -6}, .Shot = Serve});
    Bytes expected = Deed{.Type = NotFound}.Record();
    Put(expected, 16, 41);
    EXPECT_EQ(agent.Answer(Rally.Frame(/*isBottom*/ false), 41), expected);
    EXPECT_EQ(agent.Answer(Bytes(10), 41), expected);
    EXPECT_EQ(agent.Source(), "Not Found");
}

TEST(Agent, PlaysWhatItLearnedFromTheOtherSideToo) {
    TestAgent bottom, top(/*isBottom*/ false);
    bottom.Watch(Rally, {.Target = Right}, 50);
    ASSERT_TRUE(top.Load(bottom.Save()));
    EXPECT_EQ(top.PerMille(Rally, {-3, -9}), 1000);
}

TEST(Agent, NeverAveragesAndPrefersTheNearerCase) {
    TestAgent agent;
    agent.Watch(Rally, {.Target = Left});
    agent.Watch({.Landing{0.5f, -8}}, {.Target = Right});  // 48 of 96 away

    EXPECT_NEAR(agent.PerMille(Rally, Left), 667, 50);
    EXPECT_NEAR(agent.PerMille(Rally, Right), 333, 50);
}

TEST(Agent, NamesTheSourceOfItsAnswer) {
    const struct {
        Moment When;
        const char *Own, *Inherited;
        Place Target;
    } cases[] = {
        {{.Own{4, -12}, .Landing{4, -8}}, "WTZ0_1", "Z0_1", Left},
        {{.Own{4, -12}, .Landing{4, -8}, .IsPowerReady = true}, "WTZ1_1", "Z1_1", Left},
        {{.Own{-4, -12}, .Landing{-4, -8}}, "WTZ1C_1", "Z1C_1", Right},
        {{.State = ReturningServe, .Own{-4, -12}, .Landing{-4, -8}}, "WTZ2C_1", "Z2C_1", Right},
        {{.Own{4, -1}, .Opponent{0, 2}, .Landing{4, -8}}, "Close", "Close", Left},
    };
    for (const bool isInherited : {false, true}) {
        TestAgent agent;
        agent.Watch(cases[0].When, {.Target = Left});
        if (isInherited) agent.Inherit();
        for (const auto& c : cases) {
            EXPECT_EQ(agent.Ask(c.When).Target, c.Target) << c.Own;
            EXPECT_EQ(agent.Source(), isInherited ? c.Inherited : c.Own);
        }
    }
}

TEST(Agent, MirrorsAServeForTheOtherSideOfTheCentre) {
    TestAgent agent;
    agent.Watch(FirstServe, {.Target{-3, 6}, .Shot = Serve, .ServePosition{2, -12.5f}});
    const Deed serve = agent.Ask({.State = Serving, .Own{-1, -12.5f}});
    EXPECT_EQ(serve.Target, (Place{3, 6}));
    EXPECT_EQ(serve.ServePosition.X, -2);
}

TEST(Agent, KeepsToTheServeItAnnouncedUntilThePointIsForgotten) {
    TestAgent agent;
    for (const float x : {-1.f, -2.f, -3.f}) agent.Watch(FirstServe, {.Target{x, 6}, .Shot = Serve});
    const Deed announced = agent.Ask(FirstServe);

    ACAgent::SetAllowMoveOnServeMode(agent.Id, false);
    for (int i = 0; i < 20; ++i) EXPECT_EQ(agent.Ask(FirstServe), announced);
    EXPECT_EQ(agent.Source(), "Auto");
    EXPECT_NEAR(agent.PerMille(FirstServe, announced.Target), 333, 50);
}

TEST(Agent, WithGraphAgePrefersOwnAndRecentCases) {
    TestAgent agent;
    agent.Watch(Rally, {.Target{0, 9}});
    agent.Inherit();
    agent.Watch(Rally, {.Target = Left});
    for (int lesson = 0; lesson < 9; ++lesson) {
        ACAgent::OnSessionEnd(agent.Id);
        ACAgent::OnSessionStart(agent.Id);
        agent.Watch(AfterStroke, {.Type = Move, .Target{0, -12}});
    }
    agent.Watch(Rally, {.Target = Right});
    ASSERT_EQ(ACAgent::GetGraphAge(agent.Id), 9u);
    EXPECT_NEAR(agent.PerMille(Rally, {0, 9}), 333, 50);

    ACAgent::EnableGraphAge(agent.Id, true);
    EXPECT_EQ(agent.PerMille(Rally, {0, 9}), 0);
    EXPECT_NEAR(agent.PerMille(Rally, Left), 333, 50);  // eight lessons cost half the share
}

TEST(Agent, DoesNotAgeInASessionWithoutLearning) {
    TestAgent agent;
    agent.Watch(Rally, {.Target = Left});
    ACAgent::OnSessionStart(agent.Id);
    ACAgent::OnSessionEnd(agent.Id);
    EXPECT_EQ(ACAgent::GetGraphAge(agent.Id), 0u);
}

TEST(Agent, GoesForTheOpenCourtWhenARallyDragsOn) {
    const Moment opponentOnTheRight{.Opponent{0.1f, 12}};
    TestAgent agent;
    for (int stroke = 1; stroke <= 8; ++stroke) EXPECT_EQ(agent.Ask(opponentOnTheRight).Type, NotFound);
    EXPECT_EQ(agent.Ask(opponentOnTheRight).Target, (Place{-0.5f, 8.5f}));
    EXPECT_EQ(agent.Source(), "Auto");

    agent.Watch(opponentOnTheRight, {.Target{-2.5f, 10}});
    EXPECT_EQ(agent.Ask(opponentOnTheRight).Target, (Place{-3.5f, 10}));
    EXPECT_EQ(agent.Ask(opponentOnTheRight).Target, (Place{-3.9f, 10}));
    EXPECT_EQ(agent.PerMille(opponentOnTheRight, {-2.5f, 10}), 1000);
}

TEST(Agent, LearnsFromPointsWhichCasesWin) {
    TestAgent agent;
    agent.Watch(Rally, {.Target = Left});
    agent.Watch(Rally, {.Target = Right});
    ACAgent::EnableUpdateRLWeights(agent.Id, true);
    for (int won = 0, lost = 0; won + lost < 100; ACAgent::Reset(agent.Id)) {
        ++(agent.Ask(Rally).Target == Left ? won : lost);
        ACAgent::OnScoreChanged(agent.Id, won, lost, false);
    }
    EXPECT_NEAR(agent.PerMille(Rally, Left), 500, 50);

    ACAgent::EnableRL(agent.Id, true);
    EXPECT_NEAR(agent.PerMille(Rally, Left), 996, 8);
    EXPECT_EQ(ACAgent::GetLastActionWeight(agent.Id), 8);
}

TEST(Agent, GivesOnlyItsLastThreeDecisionsTheCreditForOnePoint) {
    TestAgent agent;
    agent.Watch(FirstServe, {.Target{-3, 6}, .Shot = Serve});
    agent.Watch(Rally, {.Target = Left});
    ACAgent::EnableUpdateRLWeights(agent.Id, true);
    for (const Moment& moment : {FirstServe, Rally, Rally, Rally}) agent.Ask(moment);
    ACAgent::OnScoreChanged(agent.Id, 0, 1, false);
    ACAgent::OnScoreChanged(agent.Id, 0, 1, false);
    ACAgent::OnScoreChanged(agent.Id, 1, 0, false);

    agent.Ask(FirstServe);
    EXPECT_EQ(ACAgent::GetLastActionWeight(agent.Id), 0);
    agent.Ask(Rally);
    EXPECT_EQ(ACAgent::GetLastActionWeight(agent.Id), -3);
}

TEST(Agent, ExploresOneStrokeInTen) {
    TestAgent agent;
    agent.Watch(Rally, {.Target = Left});
    ACAgent::EnableExplorationAI(agent.Id, true);
    EXPECT_NEAR(agent.PerMille(Rally, Left), 900, 30);
}

TEST(Agent, DrawsByItsSeedAndItsSide) {
    const auto draws = [](bool isBottom, std::uint32_t seed) {
        TestAgent agent(isBottom);
        for (const float x : {1.f, 2.f, 3.f}) agent.Watch({.IsHalfWay = false}, {.Target{x, 9}});
        ACAgent::SeedRandom(agent.Id, seed);
        std::vector<float> widths;
        for (int i = 0; i < 30; ++i) widths.push_back(std::abs(agent.Ask({.IsHalfWay = false}).Target.X));
        return widths;
    };
    EXPECT_EQ(draws(true, 5), draws(true, 5));
    EXPECT_NE(draws(true, 5), draws(true, 6));
    EXPECT_NE(draws(true, 5), draws(false, 5));
}

TEST(Agent, ShowsItsCandidatesOnlyWhenConfigured) {
    for (const bool isShown : {false, true}) {
        TestAgent agent(/*isBottom*/ false, isShown ? "ShowCandidates=1" : "");
        agent.Watch(Rally, {.Target{-3, -9}});
        agent.Ask(Rally);
        std::vector<float> x(ACAgent::MaxCandidates, 1), z(x);
        std::vector<std::int32_t> shares(ACAgent::MaxCandidates, 1);
        ASSERT_EQ(ACAgent::GetLastPoitentialActions(agent.Id, x.data(), z.data(), shares.data()), isShown ? 1u : 0u);
        if (!isShown) continue;

        EXPECT_EQ((Place{x[0], z[0]}), (Place{-3, -9}));
        EXPECT_EQ(shares[0], 96);
        EXPECT_EQ(shares.back(), 0);
    }
}

TEST(Agent, LogsASession) {
    TestAgent agent;
    const auto text = [&](auto size, auto save) {
        Bytes log(size(agent.Id));
        save(agent.Id, log.data());
        return std::string(log.begin(), log.end());
    };
    agent.Watch(Rally, {.Target = Left});
    agent.Ask(Rally);
    ACAgent::SetLoggingState(agent.Id, true);
    agent.Answer(Rally.Frame(), 12);
    EXPECT_EQ(text(ACAgent::GetRefLogSize, ACAgent::SaveRefLog), "@ 7 late\n");
    EXPECT_EQ(text(ACAgent::GetDmrLogSize, ACAgent::SaveDmrLog), "12 late WTZ0_1 0 -3.00 9.00\n");

    std::string profile(ACAgent::GetProfilerString(agent.Id, nullptr), '?');
    ACAgent::GetProfilerString(agent.Id, profile.data());
    EXPECT_EQ(profile, std::string("decisions 2, cases 1") + '\0');

    for (int i = 0; i < 45'000; ++i) agent.Ask(AfterStroke);
    EXPECT_NEAR(ACAgent::GetDmrLogSize(agent.Id), (1 << 20) - 50, 50);

    ACAgent::OnSessionStart(agent.Id);
    EXPECT_EQ(ACAgent::GetRefLogSize(agent.Id) + ACAgent::GetDmrLogSize(agent.Id), 0u);
}

}  // namespace
}  // namespace AgentTest
