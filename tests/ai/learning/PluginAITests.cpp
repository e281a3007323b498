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
#include "match/character/adjustment/AdjustmentParametrs.h"
#include "match/character/adjustment/CharacterAutoAjustment.h"
#include "match/character/model/Character.h"
#include "match/character/motion/CharacterMotion.h"
#include "match/physics/Ball.h"
#include "match/physics/BallMotion.h"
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

TEST_F(PluginAITest, AStrokeOfTheBestMomentIsAnsweredLateOrForcesAnError) {
    Start(1, Good(), Good());
    Grid::JDG->TiebreakPoints = 1000;
    bool isHurried = false;
    int late = 0;
    int errors = 0;
    const engine::Connection points = Judge::Goal_E.Connect([&](const GoalEventArgs& goal) {
        errors += goal.GoalOfPlayer == Bottom && goal.GoalReason == GoalReasonTypes::BounceOutOfCourt;
    });
    const engine::Connection strokes = CharacterGameBehaviour::HitBall_E.Connect([&](const HitBallEventArgs& hit) {
        if (hit.ShotFromSide == Bottom) {
            isHurried = hit.ShotPoint->IsBestMoment;
        } else if (std::exchange(isHurried, false) && !hit.IsServeHit) {
            EXPECT_EQ(hit.HitInfo.ShotTiming, TimingState::Late);
            ++late;
        }
    });
    StepUntil([&] {
        const auto& aimed = Player().GameBehaviour()->NextShotPoint();
        if (aimed) aimed->IsBestMoment = true;
        return late == 80;
    });
    EXPECT_GT(Grid::JDG->TopPlayer->PluginAI->LastRecoveryDelay(), 0);
    EXPECT_GT(errors, 5);
}

TEST_F(PluginAITest, AWeakStrokeOfAPersonIsAttacked) {
    Start(1, Good(), Contestant::Knowing(ACManager::StyleKnowledge("Allround", 1)));
    StepUntil([] { return State() == GameStates::PrepareReturnShot; });
    Player().SetCommander(CommanderTypes::Human);
    auto weak = std::make_shared<ShotPoint>(glm::vec3(0, 0, 8), ShotTypes::None);
    weak->ShotPointTiming = TimingState::Late;
    Player().GameBehaviour()->SetNextHitPoint(weak);
    StepUntil([] { return Grid::JDG->LastShotFromSide() == Bottom; });
    StepUntil([] { return Grid::JDG->LastShotFromSide() == Top; });

    const ShotPoint& answer = *Grid::JDG->TopPlayer->GameBehaviour()->ExecutedShotPoint();
    EXPECT_EQ(answer.ShotPointTiming, TimingState::Perfect);
    EXPECT_GT(std::abs(answer.PlannedPosition.x), 2.5f);
}

TEST_F(PluginAITest, WhoeverJustReachesAPersonsGoodStrokeOrIsOutOfBreathAnswersLate) {
    const struct {
        AdjustmentTimeSpanTypes TimeLeft;
        float Stamina;
        bool IsLate;
    } cases[] = {{AdjustmentTimeSpanTypes::Perfect, 1, false},
                 {AdjustmentTimeSpanTypes::Barely, 1, true},
                 {AdjustmentTimeSpanTypes::Perfect, 0.1f, true}};
    for (const auto& c : cases) {
        SCOPED_TRACE(testing::Message() << engine::EnumName(c.TimeLeft) << ", stamina " << c.Stamina);
        Start(1, Good(), Good());
        StepUntil([] {
            const Ball* ball = Grid::BM->BallComponent();
            return State() == GameStates::PrepareReturnShot && ball->TimeToReturnHit > 0;
        });
        Player().SetCommander(CommanderTypes::Human);
        CharacterGameBehaviour& opponent = *Grid::JDG->TopPlayer->GameBehaviour();
        auto good = std::make_shared<ShotPoint>(glm::vec3(0, 0, 8), ShotTypes::None);
        good->ShotPointTiming = TimingState::Good;
        Player().GameBehaviour()->SetNextHitPoint(good);
        const engine::Connection plans = CharacterAutoAjustment::AutoAdjustment_E.Connect([&](const auto& made) {
            if (made.CourtSide == Bottom) return;

            made.AdjustmentParametrs->TimeSpanType = c.TimeLeft;
            opponent.StaminaController().SetCustomStaminaValueNormalized(c.Stamina);
        });
        StepUntil([] { return Grid::JDG->LastShotFromSide() == Bottom; });
        StepUntil([] { return Grid::JDG->LastShotFromSide() == Top; });
        EXPECT_EQ(opponent.ExecutedShotPoint()->ShotPointTiming == TimingState::Late, c.IsLate);
    }
}

TEST_F(PluginAITest, WhoeverHasSeenAPersonsDropShotStaysCloserToTheNet) {
    Start(1, Good(), Contestant::Knowing(ACManager::StyleKnowledge("Allround", 1)));
    StepUntil([] { return State() == GameStates::PrepareReturnShot; });
    const auto depthOfRecovery = [&] {
        std::optional<float> depth;
        const engine::Connection moves = CharacterCommander::SetMovePointCommand_E.Connect([&](const auto& order) {
            if (order.CourtSide == Top && Grid::JDG->LastShotFromSide() == Top) depth = order.Position.z;
        });
        StepUntil([] { return Grid::JDG->LastShotFromSide() == Top; });
        StepUntil([&] { return depth.has_value(); });
        return *depth;
    };
    EXPECT_GT(depthOfRecovery(), 11);

    StepUntil([] { return State() == GameStates::PrepareReturnShot; });
    Player().SetCommander(CommanderTypes::Human);
    Player().GameBehaviour()->SetNextHitPoint(std::make_shared<ShotPoint>(glm::vec3(0, 0, 3), ShotTypes::None));
    StepUntil([] { return Grid::JDG->LastShotFromSide() == Bottom; });
    Player().SetCommander(CommanderTypes::PluginAI);
    EXPECT_LT(depthOfRecovery(), 10);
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
