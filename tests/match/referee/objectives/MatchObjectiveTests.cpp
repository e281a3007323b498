/*
 * Checks how objectives count, miss, complete and fail, and what the judge announces meanwhile.
 * Add hands an objective to the judge, Play raises a hit event as if a stroke had been made, and
 * Told writes down the announcements in order. Most tests need just a court, and those about the
 * end of a point or match run a whole TestMatch. Where a Told is created after Add, the words for
 * adding are absent from its list.
 */
#include "match/referee/objectives/MatchObjective.h"

#include <gtest/gtest.h>

#include "core/session/Grid.h"
#include "engine/input/Input.h"
#include "match/character/model/Character.h"
#include "match/physics/Ball.h"
#include "match/physics/BallMotion.h"
#include "match/physics/court/Area.h"
#include "match/physics/court/CourtAreas.h"
#include "match/referee/Judge.h"
#include "match/referee/objectives/PlacementObjectives.h"
#include "match/referee/objectives/SwipeObjectives.h"
#include "match/referee/strike/CharacterGameBehaviour.h"
#include "presentation/club/EnviromentController.h"
#include "support/EventLog.h"
#include "support/Sides.h"
#include "support/TestCourt.h"
#include "support/TestMatch.h"

using namespace MatchObjectives;
using Words = std::vector<std::string>;

namespace {

/// What the referee tells of its objectives, in order.
struct Told {
    Told() {
        _heard += Judge::ObjectiveUpdated.Connect([this](const ObjectiveEventArgs& update) {
            // Indexed by the numeric value of the state, so the order here has to follow that of
            // the enum.
            constexpr const char* states[] = {"none", "active", "completed", "failed"};
            const char* state = states[static_cast<int>(update.Objective->State())];
            // One event serves for all changes. The two flags are asked first, because a count or
            // a miss leaves the state active and would otherwise be written as such.
            All.push_back(update.IsValueUpdate ? "count" : update.IsObjectiveTryFailed ? "miss" : state);
        });
        _heard += Judge::ObjectiveAddedEvent.Connect([this] { All.push_back("ADDED"); });
        _heard += Judge::ObjectiveCompletedEvent.Connect([this] { All.push_back("COMPLETED"); });
        _heard += Judge::MatchEnd_E.Connect([this] { All.push_back("END"); });
    }

    // Empties the list as it returns it, so that each check sees just what was said since the last
    // one.
    Words Take() { return std::exchange(All, {}); }

    Words All;

private:
    // Holds the subscriptions, whose handlers capture this object and so must not outlive it.
    engine::Connections _heard;
};

template <class T, class... Arguments> std::shared_ptr<T> Add(Arguments&&... arguments) {
    // The judge gets a share of the objective. A caller who drops the returned pointer leaves the
    // judge's share to keep it alive.
    const auto objective = std::make_shared<T>(arguments...);
    Grid::JDG->AddObjective(objective);
    return objective;
}

// The defaults describe an untimed topspin by the player at the bottom, which the swipe objective
// takes as a failed try.
struct Stroke {
    ShotTypes Type = ShotTypes::TopSpin;
    TimingState Timing = TimingState::None;
    PlayerCourtSides Side = Bottom;
    glm::vec3 Target{0, 0, 8};
};

/// For a court without a match, where only the objectives listen.
void Play(const Stroke& stroke) {
    HitBallEventArgs hit(
        HitInfo{.TargetPos = stroke.Target, .ShotType = stroke.Type, .ShotFromCourtSide = stroke.Side});
    hit.ShotPoint = std::make_shared<ShotPoint>(stroke.Target, stroke.Type);
    hit.ShotPoint->CommanderInputShotType = stroke.Type;
    hit.ShotPoint->ShotPointTiming = stroke.Timing;
    CharacterGameBehaviour::HitBall_E.Raise(hit);
}

}  // namespace

TEST(MatchObjective, ItCountsToItsTargetAndThenHearsNoMore) {
    TestCourt court;
    Told told;
    const auto objective = Add<SwipeShotObjective>(2);
    EXPECT_EQ(told.Take(), (Words{"active", "ADDED"}));

    Play({.Timing = TimingState::Good});
    Play({});
    // A stroke of the other side is neither a count nor a miss.
    Play({.Side = Top});
    EXPECT_EQ(told.Take(), (Words{"count", "miss"}));
    EXPECT_EQ(objective->Value(), 1);

    // Late timing still counts as a swipe. It brings the value to 2, so the count is told first
    // and the completion after it.
    Play({.Timing = TimingState::Late});
    // By now the objective has left the judge's list, and this untimed stroke is no longer a miss.
    Play({});
    EXPECT_EQ(told.Take(), (Words{"count", "completed", "COMPLETED"}));
    EXPECT_TRUE(Grid::JDG->ActiveObjectives().empty());
    EXPECT_EQ(objective->CompletedDescription(), "Strike with a swipe<sprite name=Checkmark>");
}

TEST(MatchObjective, ATargetOfNoneIsMetByTheFirstTryAlsoWhenOnlyTheRefereeHoldsIt) {
    TestCourt court;
    // The shared pointer that Add returns dies at the end of this line, so the judge alone keeps
    // the objective alive while it handles the stroke and completes.
    const std::weak_ptr objective = Add<SetShotPointObjective>(0);
    Told told;

    Play({});

    EXPECT_EQ(told.All, (Words{"completed", "COMPLETED"}));
    EXPECT_TRUE(objective.expired());
}

TEST(MatchObjective, TheSwipeObjectivesTellStrokesApart) {
    using enum ShotTypes;
    constexpr TimingState Early = TimingState::Early, Perfect = TimingState::Perfect;
    const struct {
        Stroke Played;
        // One digit for each objective in the order they are added below. A perfect lob gives
        // 10101: it is a swipe, a swiped lob and a perfect one, but neither a slice nor an
        // unswiped lob.
        std::string Counted;  // as swipe, slice, swiped lob, other lob, perfect
        bool IsStickInHand = false;
    } cases[] = {{{TopSpin, Perfect}, "10001"}, {{Slice, Early}, "11000"}, {{Slice}, "00000"},
                 {{Lob, Perfect}, "10101"},     {{Lob}, "00010"},          {{Serve, Perfect}, "00000"},
                 {{Slice}, "01000", true},      {{Lob}, "00110", true}};
    for (const auto& c : cases) {
        TestCourt court;
        engine::Input::Inject::Attach(1);
        // With the button held, an untimed slice counts as swiped, and an untimed lob counts for
        // both kinds of lob. The frame that follows lets the input take the button in.
        if (c.IsStickInHand) engine::Input::Inject::Button(1, engine::PadButton::Action1, true);
        court.Frames(1);
        // The target of 9 is out of reach for one stroke, so no objective completes and leaves
        // before its value is read.
        const std::shared_ptr<MatchObjective> objectives[] = {
            Add<SwipeShotObjective>(9), Add<SliceSwipeShotObjective>(9), Add<LobSwipeShotObjective>(9, true),
            Add<LobSwipeShotObjective>(9, false), Add<PerfectSwipeShotObjective>(9)};

        Play(c.Played);

        std::string counted;
        for (const auto& objective : objectives) counted += std::to_string(objective->Value());
        EXPECT_EQ(counted, c.Counted) << "case " << &c - cases;
    }
}

TEST(MatchObjective, OnlyTheOpponentsBallThatPassesIsAMissedTiming) {
    TestCourt court;
    Add<PerfectSwipeShotObjective>(1);
    Told told;
    for (const float z : {-10.0f, 10.0f}) {
        // The ball lands on the other side of the net: from z = -10 it goes to 8, from z = 10 to
        // -8. The second comes towards the bottom player, so letting it pass is his miss.
        HitInfo hit = TestCourt::Shot(ShotTypes::TopSpin, {0, 1, z}, {0, 0, -0.8f * z});
        Grid::BM->Strike(hit, {.CreateNewBall = true});
        CharacterGameBehaviour::BallMissed.Raise(*Grid::BM->BallComponent());
        EXPECT_EQ(told.Take(), z > 0 ? Words{"miss"} : Words{});
    }
}

TEST(MatchObjective, AShotCountsByWhereItIsAimed) {
    TestCourt court;
    // The box spans x from 1 to 3 and z from 7 to 9. Both strokes aim at z = 8, but x = 2 lies
    // inside and x = 0 does not.
    Add<ShotToTargetAreaObjective>(3, Area::CreateBox(court.Create("Lesson"), "Target", {1, 7}, {3, 9}));
    Told told;

    Play({.Target = {2, 0, 8}});
    Play({.Target = {0, 0, 8}});

    EXPECT_EQ(told.All, (Words{"count", "miss"}));
}

TEST(MatchObjective, AServeCountsWhenItWillLandInAndAFaultIsNoMiss) {
    TestCourt court;
    Add<PerformServeObjective>(3);
    Told told;
    for (const bool isIn : {false, true}) {
        HitInfo hit = TestCourt::Shot(ShotTypes::Serve, {1, 2.7f, -11.9f}, {isIn ? -2.0f : -7.0f, 0, 5.5f});
        hit.IsBallFlyingToTargetArea = isIn;
        // Both rounds play the same two strokes, so the verdict can come only from the ball struck
        // here, which has to happen first. The fault must stay silent, and the ordinary stroke
        // after the serve adds nothing in either round.
        Grid::BM->Strike(hit, {.CreateNewBall = true});
        Play({.Type = ShotTypes::Serve});
        Play({});
        EXPECT_EQ(told.Take(), isIn ? Words{"count"} : Words{});
    }
}

TEST(MatchObjective, TheRecoveryIsJudgedAtTheOpponentsReturn) {
    TestCourt court;
    court.Court().ModifiableArea->ModifyArea({0, 0, -11}, Area::AreaBoxPointType::Center, {2, 0, 2});
    Add<SetRecoveryPointObjective>(3);
    Told told;

    Grid::JDG->BottomPlayer->SetPosition({0.5f, 0, -11});
    // Neither the opponent's serve nor the player's own stroke is judged. The first count comes
    // with the return that follows, with the player at x = 0.5, close to the centre of the area.
    Play({.Type = ShotTypes::Serve, .Side = Top});
    Play({});
    Play({.Side = Top});
    Grid::JDG->BottomPlayer->SetPosition({3, 0, -11});
    Play({.Side = Top});

    EXPECT_EQ(told.All, (Words{"count", "miss"}));
}

TEST(MatchObjective, TheRecoveryIsJudgedAtThePlayersWinnerButNotAtTheOpponentsError) {
    for (const PlayerCourtSides lastStriker : {Bottom, Top}) {
        TestMatch match({.IsPlayedByWalls = true});
        // Bottom wins the point in both rounds. Who struck last decides whether that was his
        // winner or the opponent's error.
        match.StepsUntil([&] { return Grid::JDG->LastShotFromSide() == lastStriker; });
        // Made so large that the player's place on the court cannot decide the result.
        Grid::ENV->CourtAreas().ModifiableArea->ModifyArea({0, 0, -10}, Area::AreaBoxPointType::Center, {30, 0, 20});
        // Added only once the rally has come this far, so that earlier returns are not in the
        // value.
        const auto objective = Add<SetRecoveryPointObjective>(3);

        match.WinPoint(Bottom);

        EXPECT_EQ(objective->Value(), lastStriker == Bottom ? 1 : 0);
    }
}

TEST(MatchObjective, TheEndOfTheMatchFailsWhatIsLeftBeforeItIsTold) {
    TestMatch match;
    Add<PerformServeObjective>(3);
    Add<SwipeShotObjective>(3);
    Told told;

    Grid::JDG->EndMatch(Top);

    // Each objective fails before the end is announced, so whoever listens for the end finds them
    // settled.
    EXPECT_EQ(told.All, (Words{"failed", "failed", "END"}));
    EXPECT_TRUE(Grid::JDG->ActiveObjectives().empty());
}

TEST(MatchObjective, ItsKindHearsHowItEnds) {
    struct Probe : SwipeShotObjective {
        using SwipeShotObjective::SwipeShotObjective;
        void OnCompleted() override { Heard.emplace_back("completed"); }
        void OnFailed() override { Heard.emplace_back("failed"); }
        void OnFinalize() override { Heard.emplace_back("over"); }
        Words Heard;
    };
    TestCourt court;
    // One good swipe completes the first and leaves the second at 1 of 2, still open to be failed
    // by hand. Both then hear that they are over, after the word on how they ended.
    const auto won = Add<Probe>(1), lost = Add<Probe>(2);
    Play({.Timing = TimingState::Good});
    lost->Fail();
    EXPECT_EQ(won->Heard, (Words{"completed", "over"}));
    EXPECT_EQ(lost->Heard, (Words{"failed", "over"}));
}
