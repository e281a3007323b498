#pragma once

#include <map>

#include "devtools/match/MatchWatcher.h"

struct HitBallEventArgs;

/// How one contestant has played over many matches.
struct PlayTally {
    int Matches = 0, BottomWins = 0;
    int Points = 0, PointsWon = 0, FirstFaults = 0, Strikes = 0;
    std::map<PointEnding, int> Endings;

    /// What the contestant alone has done. Serves are not counted as strokes.
    int Strokes = 0, CrossCourtStrokes = 0, Slices = 0, HalfVolleys = 0;
    int PointsServed = 0, ServedPointsWon = 0, Aces = 0;
    int Serves = 0, ServesInTheMiddle = 0;
    int PointsAtTheNet = 0;

    int PointsWithAnybodyAtTheNet = 0;

    static float Percent(int part, int whole) { return whole == 0 ? 0 : 100.f * part / whole; }
    float PercentOfPoints(int count) const { return Percent(count, Points); }
    float PointShare() const { return PercentOfPoints(PointsWon); }

    /// The mean length of a point, with the serve.
    float StrikesAPoint() const { return Points == 0 ? 0 : static_cast<float>(Strikes) / Points; }

    /// Points that ended in one of these ways, in percent.
    float Share(std::initializer_list<PointEnding> endings) const;

    void Add(const MatchReport& match);
};

/// Counts for a tally what a match's report does not tell, while it lives.
class PlayCounter {
public:
    PlayCounter(PlayTally& tally, PlayerCourtSides side);
    PlayCounter(const PlayCounter&) = delete;

private:
    void OnStep();
    void OnHitBall(const HitBallEventArgs& hit);
    void OnGoal(const GoalEventArgs& goal);

    PlayTally& _tally;
    PlayerCourtSides _side;
    bool _isServer = false, _wasAtTheNet = false, _wasAnybodyAtTheNet = false;
    engine::Connections _subscriptions;
};
