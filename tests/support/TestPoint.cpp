#include "support/TestPoint.h"

#include "core/session/Grid.h"
#include "core/types/GameplayExtentions.h"
#include "core/util/RandomGenerator.h"
#include "match/referee/Judge.h"

TestPoint::TestPoint(PlayerCourtSides server, TestMatchSettings settings)
    : TestMatch(settings), ServerSide(server), ReceiverSide(Invert(server)) {
    while (Grid::JDG->ServeSide() != server) {
        WinPoint(server);
        SkipToNextServe();
    }

    const auto countDraws = [this](const HitBallEventArgs& hit) {
        _drawsOfLastStrike = Grid::GameplayRandomGenerator->Iteration() - hit.HitInfo.RandomGeneratorIteration;
    };
    _drawCounter = CharacterGameBehaviour::PreHitBall_E.Connect(countDraws, /*order*/ -1);
}

void TestPoint::OrderServe(TimingState timing) {
    Server().ServeHit(1, 1, Grid::JDG->GetServeShotPosition(ServerSide), timing, ShotInputType::Auto);
}

const HitBallEventArgs& TestPoint::AwaitStrike() {
    const int before = Hits.Count();
    StepsUntil([&] { return Hits.Count() > before; }, /*maxSteps*/ 500);
    return Hits[before];
}

const HitBallEventArgs& TestPoint::Serve() {
    constexpr float GentlePower = 0.1f;

    const bool usedCircle = std::exchange(Server().IsUseShotCircle, false);
    Server().ServeHit(1, GentlePower, Grid::JDG->GetServeShotPosition(ServerSide), TimingState::None,
                      ShotInputType::Auto);
    const HitBallEventArgs& serve = AwaitStrike();
    Server().IsUseShotCircle = usedCircle;
    return serve;
}

const HitBallEventArgs& TestPoint::ServeAndReturn(ShotPoint shot) {
    Serve();
    Receiver().SetNextHitPoint(std::make_shared<ShotPoint>(shot));
    return AwaitStrike();
}
