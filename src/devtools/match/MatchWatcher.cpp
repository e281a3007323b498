/*
 * Records one match in a MatchReport by listening to the engine and the judge. The constructor
 * subscribes, OnStep then updates the hash and checks both characters' movement in each step, and
 * OnGoal adds points and first faults. OnMatchEnd fills in the result and drops the subscriptions,
 * after which the report stays as it is.
 */
#include "devtools/match/MatchWatcher.h"

#include "core/session/Grid.h"
#include "core/util/RandomGenerator.h"
#include "engine/animation/Animator.h"
#include "engine/base/Format.h"
#include "engine/scene/Engine.h"
#include "match/character/model/Character.h"
#include "match/character/model/CharacterBody.h"
#include "match/physics/Ball.h"
#include "match/physics/BallMotion.h"
#include "match/referee/Judge.h"
#include "match/referee/statistics/MatchStatisticsData.h"

namespace {

/// In metres. Positions are rounded, and this check adds up the same ways in another order.
constexpr float RoundingOfAStep = 1e-4f;
/// A character that the net holds back is no farther from it than this.
constexpr float ReachOfTheNetGuard = 0.3f;

// The y and w parts are enough to describe a turn about the vertical axis; a tilt would not be
// fully covered.
void MixCharacter(engine::RunningHash& hash, const Character& character) {
    const glm::vec3 position = character.RootTransform().Position();
    const glm::quat rotation = character.RootTransform().Rotation();
    const engine::StateInfo state = character.Body()->Animator().Current();
    hash.Add(position.x, position.y, position.z, rotation.y, rotation.w, state.Name, state.NormalizedTime);
}

// The order of the tests decides the ending. If the last striker did not win the point, it was
// lost by an error: a double fault when the serve was the only strike, otherwise net or out. With
// no recorded strikes, this branch is taken too.
PointEnding EndingOf(const GoalEventArgs& goal, const ServeStatisticsData& serve) {
    const bool hasLastStrikeWon =
        !serve.BallHitStatistics.empty() && serve.BallHitStatistics.back().ShotFromCourtSide == goal.GoalOfPlayer;
    if (!hasLastStrikeWon) {
        if (serve.ServeBallHitCount == 1) return PointEnding::DoubleFault;
        return goal.GoalReason == GoalReasonTypes::NetShot ? PointEnding::Net : PointEnding::Out;
    }
    const Ball* ball = Grid::BM->BallComponent();
    // Tested before the ace, so a serve that the receiver had planned to return counts as
    // NotReached even if IsAce is set.
    if (ball && ball->IsCharacterReturnThisBall) return PointEnding::NotReached;
    return serve.IsAce ? PointEnding::Ace : PointEnding::Winner;
}

}  // namespace

std::string MatchReport::ToString() const {
    // 16 hexadecimal digits and the closing zero. A hash of 255 is written as 00000000000000ff.
    char hash[17];
    std::snprintf(hash, sizeof hash, "%016llx", static_cast<unsigned long long>(Hash));
    return engine::Format(
        "Seed           {0}\nWinner         {1}\nScore          {2}\nPoints         {3}\nStrikes        {4}\n"
        "Physics steps  {5}\nRandom draws   {6}\nHash           {7}\n",
        Seed, Winner, Score.ToString(), Points.size(), Strikes, Steps, RandomDraws, std::string_view(hash));
}

// The judge, both players with their bodies, and the match must exist by now, as they are used
// without a check.
MatchWatcher::MatchWatcher()
    : _characters{RootMotionCheck(*Grid::JDG->BottomPlayer->Body()), RootMotionCheck(*Grid::JDG->TopPlayer->Body())} {
    _report.Seed = Grid::JDG->CurrentOrPreviousMatch()->RngSeed;
    _subscriptions += engine::Engine::At(engine::Phase::Contacts).Connect(this, &MatchWatcher::OnStep);
    _subscriptions += Judge::NewServe_E.Connect([this] { _wereCharactersPlaced = true; });
    _subscriptions += Judge::Goal_E.Connect(this, &MatchWatcher::OnGoal);
    _subscriptions += Judge::MatchEnd_E.Connect(this, &MatchWatcher::OnMatchEnd);
}

void MatchWatcher::OnStep() {
    const Judge& judge = *Grid::JDG;
    ++_report.Steps;
    _report.RandomDraws = Grid::GameplayRandomGenerator->Iteration();

    const Ball* ball = Grid::BM->BallComponent();
    // Without a ball, zeros are hashed, so a step adds the same number of values either way.
    const glm::vec3 ballPosition = ball ? ball->Position() : glm::vec3(0);
    _hash.Add(ballPosition.x, ballPosition.y, ballPosition.z, _report.RandomDraws, judge.Score().BottomPlayerScore(),
              judge.Score().TopPlayerScore());
    MixCharacter(_hash, *judge.BottomPlayer);
    MixCharacter(_hash, *judge.TopPlayer);
    _report.Hash = _hash.Value();

    for (RootMotionCheck& character : _characters) CheckMovement(character);
    // Cleared only after both characters were checked, so one serve excuses the two of them, and
    // for this step alone.
    _wereCharactersPlaced = false;
}

void MatchWatcher::CheckMovement(RootMotionCheck& character) {
    // Taken before the flag is looked at, so the check is also called in a step whose result is
    // then ignored.
    const glm::vec3 way = character.TakeUnexplainedWay();
    if (_wereCharactersPlaced || glm::length(way) <= RoundingOfAStep) return;

    // The net holds a character back along z only. Near it, at z = -0.2, an unexplained way of (0,
    // 0, 0.05) counts as the net's doing; (0.05, 0, 0) there, or the first way at z = -5, is a
    // slide.
    const bool isNetGuard = std::abs(way.x) <= RoundingOfAStep && std::abs(character.Position().z) < ReachOfTheNetGuard;
    ++(isNetGuard ? _report.StepsAtTheNet : _report.Slides);
}

void MatchWatcher::OnGoal(const GoalEventArgs& goal) {
    // A goal for nobody is a first fault: the point goes on, so nothing is added to Points.
    if (goal.GoalOfPlayer == PlayerCourtSides::None) {
        ++_report.FirstFaults;
    } else if (const ServeStatisticsData* serve = goal.ServeStatistics) {
        _report.Points.push_back({EndingOf(goal, *serve), serve->ServeBallHitCount});
    }
}

void MatchWatcher::OnMatchEnd(const MatchEndEventArgs& end) {
    _report.Winner = end.WinnerSide;
    _report.Score = end.Score;
    _report.Strikes = end.Statistics->TotalBallHitsCount;
    // Later steps of the engine would otherwise go on changing the hash and the step count.
    _subscriptions.Clear();
}
