#include <gmock/gmock.h>

#include <sstream>

#include "ai/knowledge/ACManager.h"
#include "ai/learning/PluginAI.h"
#include "app/Exhibition.h"
#include "core/session/Grid.h"
#include "data/profile/PlayerData.h"
#include "devtools/agents/Contestant.h"
#include "devtools/match/MatchWatcher.h"
#include "engine/formats/Zip.h"
#include "match/character/model/Character.h"
#include "match/character/motion/CharacterMotion.h"
#include "match/referee/Judge.h"
#include "match/referee/strike/CharacterGameBehaviour.h"
#include "support/Sides.h"
#include "support/TestMatch.h"

namespace {

using testing::ElementsAre;

/// The real match, in which the test decides who plays each side.
class PluginAITest : public testing::Test {
protected:
    PluginAITest() { Exhibition::Prepare(); }

    void Start(std::int32_t seed, const Contestant& bottom, const Contestant& top) {
        Exhibition::Start(Exhibition::Describe(seed), [&](Character& character, const MatchInfo&) {
            const bool isBottom = character.CourtSide() == Bottom;
            (isBottom ? _bottom : _top).emplace(isBottom ? bottom : top, character, seed);
        });
    }

    MatchReport Play(std::int32_t seed, const Contestant& bottom, const Contestant& top) {
        Start(seed, bottom, top);
        const MatchWatcher watcher;
        StepUntil([&] { return watcher.HasMatchEnded(); });
        _bottom.reset();
        _top.reset();
        return watcher.Report();
    }

    int StepUntil(const std::function<bool()>& condition) {
        int steps = 0;
        for (; !condition(); ++steps) {
            if (steps == 60'000) throw std::runtime_error("It never happened");
            Rig.Steps(1);
        }
        return steps;
    }

    static Character& Player() { return *Grid::JDG->BottomPlayer; }
    static GameStates State() { return Player().GameBehaviour()->GameState(); }
    static Contestant Good() { return Contestant::Knowing(ACManager::StyleKnowledge("Allround", 5)); }

    GameRig Rig;

private:
    std::optional<ContestantOnCourt> _bottom, _top;
};

/// Gives the orders of a person, whose agent is learning.
struct Person {
    TestMatch Match{{.Type = MatchTypes::League}};

    Person() {
        while (Grid::JDG->ServeSide() != Bottom) {
            Match.WinPoint(Bottom);
            Match.SkipToNextServe();
        }
        Match.Player(Bottom).PluginAI->IsLearningFromHuman = true;
        Match.Player(Bottom).GameBehaviour()->IsNeverMiss = Match.Player(Top).GameBehaviour()->IsNeverMiss = true;
        Match.Steps(5);
    }

    void Serve() {
        Match.Player(Bottom).GameBehaviour()->ServeHit(1, 1, Grid::JDG->GetServeShotPosition(Bottom), TimingState::None,
                                                       ShotInputType::Tap);
        Match.StepsUntil([] { return Grid::JDG->LastShotFromSide() == Bottom; });
    }

    void Return(PlayerCourtSides side, glm::vec3 target) {
        Match.Player(side).GameBehaviour()->SetNextHitPoint(std::make_shared<ShotPoint>(target, ShotTypes::None));
        Match.StepsUntil([&] { return Grid::JDG->LastShotFromSide() == side; });
    }

    /// The frame and the kind of each case, once the point is over.
    std::pair<std::vector<int>, std::vector<std::string>> Learned() {
        Match.StepsUntil([] { return Grid::JDG->IsServeWaitAfterScore(); });
        Match.Steps(5);
        std::istringstream log(std::string(engine::AsText(Match.Player(Bottom).PluginAI->CurrentRefLog().Primary)));
        std::pair<std::vector<int>, std::vector<std::string>> cases;
        std::string game, kind;
        for (int frame; log >> game >> frame >> kind;) {
            cases.first.push_back(frame);
            cases.second.push_back(kind);
        }
        return cases;
    }
};

TEST(PluginAI, AServeAndAWinnerAreFourLessons) {
    Person person;
    person.Serve();
    person.Return(Top, {0, 0, -8});
    person.Return(Bottom, {3, 0, 9});

    const auto [frames, kinds] = person.Learned();
    ASSERT_THAT(kinds, ElementsAre("serve", "recovery", "early", "late"));
    EXPECT_LT(frames[2], frames[3]);
}

TEST(PluginAI, AnAceIsOneLesson) {
    Person person;
    person.Serve();
    EXPECT_THAT(person.Learned().second, ElementsAre("serve"));
}

TEST(PluginAI, LearnsInThePlayersRealMatchesOnly) {
    const TestMatch match;
    const std::pair<MatchTypes, std::string_view> cases[] = {
        {MatchTypes::League, "Learning"}, {MatchTypes::Tutorial, "none"}, {MatchTypes::Training, "Learning"},
        {MatchTypes::Server, "Acting"},   {MatchTypes::Replay, "none"},   {MatchTypes::Free, "none"}};
    for (const auto& [type, state] : cases) {
        const auto description = Exhibition::Describe(1);
        description->Type = type;
        Grid::JDG->InitializeMatch(description);
        EXPECT_EQ(match.Player(Bottom).PluginAI->state(), state) << engine::EnumName(type);
    }
}

TEST(PluginAI, KeepsWhatItKnewWhenKnowledgeIsRefused) {
    const TestMatch match;
    PluginAI& agent = *match.Player(Top).PluginAI;
    const engine::Bytes packed = engine::Zip::Compress(Grid::ACM().GetCoachPrimaryKnowledge());
    ASSERT_TRUE(agent.LoadKnowledge({packed}, "coach", "Nadia"));

    const AI::KnowledgeData refused[] = {AI::KnowledgeData::Empty,
                                         {engine::Bytes(packed.begin(), packed.end() - 10)},
                                         {engine::Zip::Compress(engine::Bytes(2 << 20))},
                                         {.Primary = Grid::ACM().GetDefaultPlayerPrimaryKnowledge(), .PrimaryCrc = 1}};
    for (const AI::KnowledgeData& knowledge : refused) EXPECT_FALSE(agent.LoadKnowledge(knowledge, "", ""));
    EXPECT_EQ(agent.GetKnowledgeData().Primary, Grid::ACM().GetCoachPrimaryKnowledge());
}

TEST_F(PluginAITest, APupilServesLikeItsTeacherAndTheSameAfterSavingAndLoading) {
    TeacherManner wide = Teachers::Of(Teachers::Baseliner, 4);
    wide.Style.ServeWide = 100;
    wide.Grade.ServeMargin = 0.8f;
    AI::KnowledgeData pupil = Grid::ACM().DefaultPlayerKnowledge();
    for (const std::int32_t seed : {1, 2, 3}) Play(seed, Contestant::Scripted(wide).WatchedBy(pupil), Good());

    int firstServes = 0, wideServes = 0;
    const engine::Connection counting = CharacterGameBehaviour::HitBall_E.Connect([&](const HitBallEventArgs& hit) {
        if (!hit.IsServeHit || hit.ShotFromSide != Top || Grid::JDG->IsSecondServeNow()) return;

        ++firstServes;
        wideServes += std::abs(hit.ShotPoint->PlannedPosition.x) >= 2.4f;
        EXPECT_NEAR(std::abs(Grid::JDG->TopPlayer->RootTransform().Position().x), wide.Style.ServeFrom, 0.4f);
    });
    const MatchReport first = Play(4, Good(), Contestant::Knowing(pupil));

    PluginAI& agent = *Grid::JDG->TopPlayer->PluginAI;
    agent.CleanupKnowledge();
    EXPECT_EQ(Play(4, Good(), Contestant::Knowing(agent.GetKnowledgeData())).Hash, first.Hash);
    EXPECT_NE(Play(5, Good(), Contestant::Knowing(pupil)).Hash, first.Hash);
    EXPECT_GT(wideServes, firstServes * 3 / 4);
    EXPECT_EQ(agent.GraphAgeLife(), 3);
}

TEST_F(PluginAITest, AgentsWhoKnowNothingStillFinishAMatch) {
    EXPECT_GE(Play(1, {}, {}).Points.size(), 7u);
}

TEST_F(PluginAITest, AnAgentOfAnOldVersionRecoversLateByItsRating) {
    Start(1, Good(), Good());
    Grid::JDG->TiebreakPoints = 1000;
    int moves = 0;
    const engine::Connection counting = CharacterCommander::SetMovePointCommand_E.Connect(
        [&](const SetMovePointCommandEventArgs& move) { moves += move.CourtSide == Bottom; });

    constexpr int stepsToOrder = 2;
    const struct {
        std::int32_t Version, Rating;
        float LongestDelay;
    } cases[] = {{68, 825, 0}, {67, 0, 0}, {67, 1900, 0}, {67, 825, 0.75f}, {67, 1475, 0.25f}};
    for (const auto& c : cases) {
        SCOPED_TRACE(c.Rating);
        Player().PlayerData()->Agent = {.AcVersion = c.Version};
        Player().PlayerData()->EloRating = c.Rating;
        float longest = 0;
        for (int recovery = 0; recovery < 25; ++recovery) {
            StepUntil([] { return State() != GameStates::RecoveryMovement; });
            StepUntil([] { return State() == GameStates::RecoveryMovement; });
            moves = 0;
            const int steps = StepUntil([&] { return moves > 0 || State() != GameStates::RecoveryMovement; });
            if (moves == 0) continue;

            const float delay = Player().PluginAI->LastRecoveryDelay();
            EXPECT_NEAR(steps - stepsToOrder, std::ceil(delay / 0.02f), 1);
            longest = std::max(longest, delay);
        }
        EXPECT_LE(longest, c.LongestDelay);
        EXPECT_GE(longest, 0.7f * c.LongestDelay);
    }
}

TEST_F(PluginAITest, WhatWasDecidedInAPointsLastStepIsDropped) {
    Start(1, Good(), Good());
    StepUntil([] { return State() == GameStates::RecoveryMovement; });
    Rig.Steps(1);
    const engine::Connection noMove = CharacterCommander::SetMovePointCommand_E.Connect([] { ADD_FAILURE(); });
    Grid::JDG->AddScore(Top, GoalReasonTypes::BounceOutOfCourt);
    Rig.Steps(10);
}

TEST_F(PluginAITest, AnAgentThatGetsTheRacketBackDecidesAfresh) {
    Start(1, Good(), Good());
    StepUntil([] { return State() == GameStates::PrepareReturnShot; });
    Rig.Steps(3);
    Player().SetCommander(CommanderTypes::Human);
    Player().GameBehaviour()->ResetHitPoints(/*onlyExecutedReset*/ false);

    Player().SetCommander(CommanderTypes::PluginAI);
    Rig.Steps(3);
    EXPECT_TRUE(Player().GameBehaviour()->NextShotPoint());
}

TEST(Character, TakesAnAgentsActionAsTheNearestCommandOfAPerson) {
    const struct {
        ShotTypes Type;
        TimingState Timing;
        float Power;
        ShotTypes PlayedType;
        TimingState PlayedTiming;
        float PlayedPower;
    } cases[] = {
        {ShotTypes::Smash, TimingState::None, 0, ShotTypes::None, TimingState::None, 1},
        {ShotTypes::Lob, TimingState::PerfectServeSwipe, 0, ShotTypes::Lob, TimingState::PerfectServeSwipe, 1.2f},
        {ShotTypes::Serve, TimingState::Perfect, 0.85f, ShotTypes::Serve, TimingState::PerfectServeSwipe, 1.2f},
        {ShotTypes::Serve, TimingState::Perfect, 0.95f, ShotTypes::Serve, TimingState::Perfect, 1},
        {ShotTypes::Serve, TimingState::None, 0.4f, ShotTypes::Serve, TimingState::None, 0.4f},
    };
    TestMatch match;
    for (const auto& c : cases) {
        Character& server = match.Player(Grid::JDG->ServeSide());
        server.ExecuteAction({0, ActionsType::SetHitPoint, true, {1, 0, 5}, c.Type, c.Power, 1, false, c.Timing});
        const ShotPoint& shot = *server.GameBehaviour()->NextShotPoint();
        EXPECT_EQ(std::tie(shot.ShotType, shot.ShotPointTiming, shot.Power),
                  std::tie(c.PlayedType, c.PlayedTiming, c.PlayedPower));
        Grid::JDG->NewServeMatch();
    }

    TennisAction flying;
    flying.Position = {1, 2, -12};
    match.Player(Bottom).ExecuteAction(flying);
    EXPECT_THAT(match.TakeBugReports(), ElementsAre(testing::HasSubstr("Agent Action Is Not On Ground")));
}

}  // namespace
