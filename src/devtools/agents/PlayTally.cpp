#include "devtools/agents/PlayTally.h"

#include "core/session/Grid.h"
#include "core/types/GameplayExtentions.h"
#include "engine/scene/Engine.h"
#include "match/character/model/Character.h"
#include "match/referee/Judge.h"
#include "match/referee/statistics/ServeStatisticsData.h"
#include "match/referee/strike/CharacterGameBehaviour.h"

namespace {

// Metres from the net, and from the centre line.
constexpr float ServiceLine = 6.4f;
constexpr float LeastCrossCourtWidth = 1.5f;

bool IsAtTheNet(PlayerCourtSides side) {
    return std::abs(Grid::JDG->GetCharacter(side)->RootTransform().Position().z) < ServiceLine;
}

}  // namespace

void PlayTally::Add(const MatchReport& match, PlayerCourtSides side) {
    ++Matches;
    MatchesWon += match.Winner == side;
    BottomWins += IsBottom(match.Winner);
    FirstFaults += match.FirstFaults;
    for (const MatchReport::Point& point : match.Points) {
        ++Endings[point.Ending];
        Strikes += point.Strikes;
    }
}

PlayCounter::PlayCounter(PlayTally& tally, PlayerCourtSides side) : _tally(tally), _side(side) {
    _subscriptions += engine::Engine::At(engine::Phase::Contacts).Connect(this, &PlayCounter::OnStep);
    _subscriptions += CharacterGameBehaviour::HitBall_E.Connect(this, &PlayCounter::OnHitBall);
    _subscriptions += Judge::Goal_E.Connect(this, &PlayCounter::OnGoal);
}

void PlayCounter::OnStep() {
    if (Grid::JDG->IsServeWaitAfterScore()) return;

    _wasAtTheNet |= IsAtTheNet(_side);
    _wasAnybodyAtTheNet |= _wasAtTheNet || IsAtTheNet(Invert(_side));
}

void PlayCounter::OnHitBall(const HitBallEventArgs& hit) {
    if (hit.IsServeHit) _isServer = hit.ShotFromSide == _side;
    if (hit.IsServeHit || hit.ShotFromSide != _side) return;

    const float x = hit.ShotPoint->PlannedPosition.x;
    ++_tally.Strokes;
    _tally.CrossCourtStrokes += x * hit.StartPos.x < 0 && std::abs(x) > LeastCrossCourtWidth;
    _tally.Slices += hit.ShotPoint->CommanderInputShotType == ShotTypes::Slice;
}

void PlayCounter::OnGoal(const GoalEventArgs& goal) {
    if (goal.GoalOfPlayer == PlayerCourtSides::None) return;

    const bool isWon = goal.GoalOfPlayer == _side;
    ++_tally.Points;
    _tally.PointsWon += isWon;
    _tally.PointsServed += _isServer;
    _tally.ServedPointsWon += _isServer && isWon;
    _tally.Aces += _isServer && isWon && goal.ServeStatistics->IsAce;
    _tally.PointsAtTheNet += std::exchange(_wasAtTheNet, false);
    _tally.PointsWithAnybodyAtTheNet += std::exchange(_wasAnybodyAtTheNet, false);
}
