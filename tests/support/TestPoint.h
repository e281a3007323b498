#pragma once

#include <memory>

#include "match/character/model/Character.h"
#include "match/referee/strike/CharacterGameBehaviour.h"
#include "support/TestMatch.h"

/// A match whose strokes the test commands one by one. The side that it names is about to serve.
class TestPoint : public TestMatch {
public:
    explicit TestPoint(PlayerCourtSides server = PlayerCourtSides::BottomPlayer, TestMatchSettings settings = {});

    const PlayerCourtSides ServerSide, ReceiverSide;
    engine::EventLog<const HitBallEventArgs&> Hits{CharacterGameBehaviour::HitBall_E};

    CharacterGameBehaviour& Server() const { return *Player(ServerSide).GameBehaviour(); }
    CharacterGameBehaviour& Receiver() const { return *Player(ReceiverSide).GameBehaviour(); }

    /// The middle of the service box, at full power.
    void OrderServe(TimingState timing = TimingState::None);

    /// All three return in the step of the strike.
    const HitBallEventArgs& AwaitStrike();
    /// Gentle and without scatter, so that it is in and easy to return.
    const HitBallEventArgs& Serve();
    const HitBallEventArgs& ServeAndReturn(ShotPoint shot);

    /// From the gameplay generator, for the last strike.
    int DrawsOfLastStrike() const { return _drawsOfLastStrike; }

private:
    int _drawsOfLastStrike = 0;
    engine::Connection _drawCounter;
};
