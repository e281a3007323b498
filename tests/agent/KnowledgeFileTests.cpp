#include <gtest/gtest.h>

#include <random>

#include "TestAgent.h"

namespace AgentTest {
namespace {

constexpr std::size_t ServeEntry = 12, ReceiveEntry = 33, RecoveryEntry = 54, StrokeEntry = 75;

const Moment Moments[] = {{.State = Serving, .Own{1, -12}}, {.State = Receiving}, {.State = Recovering}, {}};

void ShowOneOfEach(TestAgent& agent) {
    agent.Watch(Moments[0], {.Target{-2, 6}, .Shot = Serve, .Timing = Late, .Precision = 0.5f, .ServePosition{2, 0}});
    agent.Watch(Moments[1], {.Type = Move, .Target{3, -13}});
    agent.Watch(Moments[2], {.Type = Move, .Target{0, -12}, .Distance = 2, .Delay = 0.3f});
    agent.Watch(Moments[3], {.Target{3, 9}, .Shot = Lob});
}

TEST(KnowledgeFile, KeepsTheBytesOfStoredFiles) {
    TestAgent agent;
    agent.Watch({.Own{1, -12}, .Opponent{-2, 11}, .Landing{3, -8}, .IsPowerReady = true},
                {.Target{-3, 9}, .Shot = Slice, .Timing = Perfect, .IsPowered = true});
    ACAgent::OnSessionEnd(agent.Id);

    const Knowledge saved = agent.Save();
    EXPECT_EQ(saved.Primary, (Bytes{'C', 'L', 'A',  'K',  1,  0,    1,    0,    1, 0, 0, 0, 4, 10, 8, 0xA0, 0xF0,
                                    88,  24,  0xC0, 0xF0, 88, 0xD4, 0xFE, 0x84, 3, 2, 3, 0, 0, 0,  1, 0}));
    EXPECT_EQ(saved.PrimaryCrc, 0x6548FBEEu);
    EXPECT_EQ(saved.Secondary, saved.Primary);
}

TEST(KnowledgeFile, EitherPartLoadsAlone) {
    TestAgent agent, other;
    ShowOneOfEach(agent);
    agent.Inherit();
    agent.Watch(Moments[3], {.Target{1, 9}}, 30);
    agent.Watch(Moments[3], {.Target{2, 9}}, 100);
    const Knowledge saved = agent.Save();

    ASSERT_TRUE(other.Load({saved.Primary}));
    EXPECT_EQ(other.Save(), saved);

    ASSERT_TRUE(other.Load({.Primary = saved.Secondary, .PrimaryCrc = saved.SecondaryCrc}));
    EXPECT_EQ(other.Cases(), 100u);
    EXPECT_EQ(other.PerMille(Moments[3], {2, 9}), 1000);
}

TEST(KnowledgeFile, AFaultInEitherPartLeavesTheAgentAsItWas) {
    TestAgent author, agent;
    ShowOneOfEach(author);
    agent.Watch(Moments[3], {.Target{-1, 5}});
    const Knowledge valid = author.Save(), before = agent.Save();

    std::vector<Bytes> faulty;
    const auto spoil = [&](std::size_t offset, auto value) { Put(faulty.emplace_back(valid.Primary), offset, value); };
    spoil(0, 'X');
    spoil(4, std::uint16_t{2});
    spoil(6, std::uint16_t{65535});
    spoil(8, 0xFFFFFFFFu);
    spoil(8, 3u);
    spoil(StrokeEntry, std::uint8_t{5});
    spoil(StrokeEntry + 1, std::uint8_t{32});
    for (const std::int16_t x : {-701, 701}) spoil(StrokeEntry + 10, x);
    for (const std::int16_t z : {49, 1501, -900}) spoil(StrokeEntry + 12, z);
    for (const std::int16_t z : {-49, -1501, 900}) spoil(RecoveryEntry + 12, z);
    spoil(StrokeEntry + 14, std::uint8_t{Serve});
    spoil(ServeEntry + 14, std::uint8_t{Lob});
    spoil(StrokeEntry + 15, std::uint8_t{PerfectSwipe});
    for (const std::uint8_t timing : {int{Good}, 6}) spoil(ServeEntry + 15, timing);
    spoil(RecoveryEntry + 15, std::uint8_t{Early});
    spoil(ServeEntry + 16, std::uint8_t{101});
    spoil(RecoveryEntry + 16, std::uint8_t{51});
    spoil(ReceiveEntry + 16, std::uint8_t{1});
    for (const std::int8_t x : {-34, 34}) spoil(ServeEntry + 17, x);
    for (const std::int8_t weight : {-9, 9}) spoil(StrokeEntry + 18, weight);
    spoil(StrokeEntry + 19, std::uint16_t{2});
    faulty.emplace_back(valid.Primary).push_back(0);
    for (auto end = valid.Primary.begin() + 1; end != valid.Primary.end(); ++end) {
        faulty.emplace_back(valid.Primary.begin(), end);
    }

    for (std::size_t i = 0; i < faulty.size(); ++i) {
        EXPECT_FALSE(agent.Load({faulty[i]})) << i;
        EXPECT_FALSE(agent.Load({valid.Primary, faulty[i]})) << i;
    }
    EXPECT_FALSE(agent.Load({{}, valid.Secondary}));
    EXPECT_FALSE(agent.Load({valid.Primary, valid.Secondary, valid.PrimaryCrc + 1, valid.SecondaryCrc}));
    EXPECT_FALSE(agent.Load({valid.Primary, valid.Secondary, valid.PrimaryCrc, valid.SecondaryCrc + 1}));
    EXPECT_FALSE(ACAgent::LoadKnowledge2(agent.Id, valid.Primary.data(), valid.Primary.size(), nullptr, 12, 0, 0));
    EXPECT_EQ(agent.Save(), before);
    EXPECT_TRUE(agent.Load(valid));
}

TEST(KnowledgeFile, WhateverIsAcceptedPlaysOnTheCourt) {
    TestAgent agent;
    ShowOneOfEach(agent);
    ACAgent::EnableRL(agent.Id, true);
    ACAgent::EnableGraphAge(agent.Id, true);
    const Bytes valid = agent.Save().Primary;

    std::mt19937 random(1);
    int accepted = 0;
    for (int i = 0; i < 100'000; ++i) {
        Bytes mutant = valid;
        for (int changes = 1 + random() % 4; changes > 0; --changes) mutant[random() % mutant.size()] = random();
        if (!agent.Load({mutant})) continue;

        ++accepted;
        for (const Moment& moment : Moments) {
            const Deed answer = agent.Ask(moment);
            ASSERT_LE(std::abs(answer.Target.X), 7);
            ASSERT_TRUE(answer.Type == NotFound || (answer.Type == Move) == (answer.Target.Z < 0));
            ASSERT_FALSE(answer.Shot == Serve && answer.Timing == Good);
        }
    }
    EXPECT_GT(accepted, 1000);
}

TEST(Memory, ForgetsOnlyTheOldestOwnCasesOfAKindThatHasTooMany) {
    TestAgent agent;
    ShowOneOfEach(agent);
    agent.Inherit();
    agent.Watch(Moments[1], {.Type = Move, .Target{3, -13}}, 250);
    agent.Watch(Moments[3], {.Target{1, 9}}, 201);
    agent.Watch(Moments[3], {.Target{2, 9}}, 799);
    EXPECT_EQ(ACAgent::CleanupKnowledge(agent.Id), 0u);

    agent.Watch(Moments[3], {.Target{2, 9}});
    EXPECT_EQ(ACAgent::CleanupKnowledge(agent.Id), 1u);
    EXPECT_EQ(agent.Cases(), 4u + 250 + 800);
    EXPECT_EQ(agent.SpareCases(), 200u);
    EXPECT_EQ(agent.PerMille(Moments[3], {1, 9}), 0);
}

TEST(Memory, LearnsNoMoreWhenFullAndStillLoads) {
    TestAgent agent;
    agent.Watch(Moments[3], {.Target{1, 9}}, 16'400);
    EXPECT_EQ(agent.Cases(), 16'384u);
    EXPECT_TRUE(agent.Load(agent.Save()));
}

TEST(Memory, FullOfInheritedCasesForgetsThoseThatOwnOnesReplace) {
    const Moment netPlay{.Own{0, -4}}, baseline;
    TestAgent agent;
    agent.Watch(netPlay, {.Target{1, 9}}, 1000);
    agent.Watch(baseline, {.Target{2, 9}}, 15'379);
    agent.Inherit();
    agent.Watch(baseline, {.Target{3, 9}}, 100);
    ASSERT_EQ(agent.Cases(), 16'384u);

    EXPECT_EQ(ACAgent::CleanupKnowledge(agent.Id), 1u);
    EXPECT_EQ(agent.Cases(), 2005u);
    EXPECT_EQ(agent.PerMille(netPlay, {1, 9}), 1000);
    EXPECT_EQ(ACAgent::CleanupKnowledge(agent.Id), 0u);
}

}  // namespace
}  // namespace AgentTest
