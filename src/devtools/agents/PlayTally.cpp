/*
 * Gathers statistics of play over many matches. Add takes in the report of a finished match, while
 * a PlayCounter listens to a running one and counts the strokes, serves and points of one side in
 * the same kind of tally. The counter remembers who serves and who has been at the net, and books
 * both when the point ends.
 */
#include "devtools/agents/PlayTally.h"

#include "core/session/Grid.h"
#include "core/types/GameplayExtentions.h"
#include "engine/scene/Engine.h"
#include "match/character/model/Character.h"
#include "match/character/motion/AnimatedMovementSystem.h"
#include "match/referee/Judge.h"
#include "match/referee/statistics/ServeStatisticsData.h"
#include "match/referee/strike/CharacterGameBehaviour.h"

namespace {

// Distances from the net, and from the centre line, in metres.
constexpr float ServiceLine = 6.4f;
// A ball aimed closer to the centre line than this does not count as cross-court.
constexpr float LeastCrossCourtWidth = 1.5f;
constexpr float ServiceBoxWidth = 4.1f;

// The sign of z tells the two halves of the court apart, so the absolute value serves both sides.
bool IsAtTheNet(PlayerCourtSides side) {
    return std::abs(Grid::JDG->GetCharacter(side)->RootTransform().Position().z) < ServiceLine;
}

// Relies on the half-volley states standing next to each other in the enum.
bool IsHalfVolley(MovementState movement) {
    using enum MovementState;
    return movement >= HalfVolleyForehand && movement <= HalfVolleyForwardsBackhand;
}

}  // namespace

void PlayTally::Add(const MatchReport& match) {
    ++Matches;
    BottomWins += IsBottom(match.Winner);
    FirstFaults += match.FirstFaults;
    for (const MatchReport::Point& point : match.Points) {
        ++Endings[point.Ending];
        Strikes += point.Strikes;
    }
}

// Endings that have not occurred are missing from the map and count as zero.
float PlayTally::Share(std::initializer_list<PointEnding> endings) const {
    int count = 0;
    for (const PointEnding ending : endings) {
        if (const auto found = Endings.find(ending); found != Endings.end()) count += found->second;
    }
    return PercentOfPoints(count);
}

// The tally is held by reference and must outlive the counter.
PlayCounter::PlayCounter(PlayTally& tally, PlayerCourtSides side) : _tally(tally), _side(side) {
    _subscriptions += engine::Engine::At(engine::Phase::Contacts).Connect(this, &PlayCounter::OnStep);
    _subscriptions += CharacterGameBehaviour::HitBall_E.Connect(this, &PlayCounter::OnHitBall);
    _subscriptions += Judge::Goal_E.Connect(this, &PlayCounter::OnGoal);
}

// The flags are only ever set here, so one step at the net marks the whole point. The wait after a
// score is skipped, or it would count towards the next one.
void PlayCounter::OnStep() {
    if (Grid::JDG->IsServeWaitAfterScore()) return;

    _wasAtTheNet |= IsAtTheNet(_side);
    _wasAnybodyAtTheNet |= _wasAtTheNet || IsAtTheNet(Invert(_side));
}

void PlayCounter::OnHitBall(const HitBallEventArgs& hit) {
    // Has to come before the check of the side, because the opponent's serve must clear the flag.
    if (hit.IsServeHit) _isServer = hit.ShotFromSide == _side;
    if (hit.ShotFromSide != _side) return;

    if (hit.IsServeHit) {
        // Measures the distance from the centre line in thirds of the box: 2.05 m gives 1.5 and
        // lies in the middle third, 3.5 m gives about 2.6 and does not.
        const float thirds = 3 * std::abs(hit.TargetPos.x) / ServiceBoxWidth;
        ++_tally.Serves;
        _tally.ServesInTheMiddle += thirds > 1 && thirds < 2;
        return;
    }

    const float x = hit.ShotPoint->PlannedPosition.x;
    ++_tally.Strokes;
    // The product is negative when the ball crosses the centre line: from 2 to -3 counts, but from
    // 2 to -1 lands too close to it.
    _tally.CrossCourtStrokes += x * hit.StartPos.x < 0 && std::abs(x) > LeastCrossCourtWidth;
    _tally.Slices += hit.ShotPoint->CommanderInputShotType == ShotTypes::Slice;
    _tally.HalfVolleys += IsHalfVolley(hit.HitInfo.Character->AnimatedMovementSystem->CurrentMovementState());
}

void PlayCounter::OnGoal(const GoalEventArgs& goal) {
    if (goal.GoalOfPlayer == PlayerCourtSides::None) return;

    const bool isWon = goal.GoalOfPlayer == _side;
    ++_tally.Points;
    _tally.PointsWon += isWon;
    _tally.PointsServed += _isServer;
    _tally.ServedPointsWon += _isServer && isWon;
    _tally.Aces += _isServer && isWon && goal.ServeStatistics->IsAce;
    // Reads the flag and resets it for the next point in one go.
    _tally.PointsAtTheNet += std::exchange(_wasAtTheNet, false);
    _tally.PointsWithAnybodyAtTheNet += std::exchange(_wasAnybodyAtTheNet, false);
}
