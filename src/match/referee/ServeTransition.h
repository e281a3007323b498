#pragma once

#include "core/session/OwnedFixedRoutine.h"

class Judge;

/// The referee's job between two points: it sends the characters to their places, and has the next serve begin when
/// they are there, when the walk is skipped, or when it has waited for them too long.
class ServeTransition {
public:
    explicit ServeTransition(Judge& judge) : _judge(judge) {}

    void SendCharactersBack(float tutorialDelay);
    /// Sends the characters to the net after the match ball. No serve follows.
    void SendCharactersToTheNet() const;

    /// Begins the next serve in a moment, wherever the characters are.
    void Skip();
    /// The walk is over or skipped, and only the last short wait is left.
    bool IsServeComing() const { return _newServe.IsRunning(); }
    /// No serve begins by itself after this.
    void Stop();

private:
    void StartAutomaticSkip(float tutorialDelay);
    bool IsAnybodyOnTheWay() const;
    void OnArrival();
    engine::FixedRoutine NewServeAfter(float seconds);
    engine::FixedRoutine SkipAfter(float seconds);
    engine::FixedRoutine GiveUpWaitingForTheWalk();

    Judge& _judge;
    OwnedFixedRoutine _newServe, _autoSkip, _walkGuard;
};
