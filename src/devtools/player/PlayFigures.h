#pragma once

#include <string>

struct GoalEventArgs;
struct HitBallEventArgs;
struct MatchEndEventArgs;

/// How well the bottom player has played.
struct PlayFigures {
    int Matches = 0, MatchesWon = 0;
    double MatchSeconds = 0;

    /// Every point counts as one of these five.
    int Winners = 0, OpponentErrors = 0, OwnErrors = 0, NoShot = 0, Outrun = 0;

    int Strikes = 0;      // of both sides, in the points above
    int LongRallies = 0;  // points with five strikes or more

    /// The sum of the shares of stamina that were left after the points, and how often it was less than a tenth.
    double Breath = 0;
    int BreathlessPoints = 0;

    int TimedShots = 0, PerfectShots = 0;
    int Serves = 0, PerfectServes = 0;

    int Points() const { return PointsWon() + OwnErrors + NoShot + Outrun; }
    int PointsWon() const { return Winners + OpponentErrors; }

    void CountStrike(const HitBallEventArgs& hit);
    void CountPoint(const GoalEventArgs& goal);
    void CountMatch(const MatchEndEventArgs& end);

    /// One line, mostly in percent.
    std::string ToString() const;
};
