#include "tutorial/match/SwipeMoment.h"

#include "core/session/Grid.h"
#include "engine/math/Math.h"
#include "match/character/model/Character.h"
#include "match/input/commander/PlayerInputCharacterCommander.h"
#include "match/physics/Ball.h"
#include "match/physics/BallMotion.h"
#include "match/referee/strike/CharacterGameBehaviour.h"
#include "tutorial/LessonPlayers.h"

namespace Tutorial::Match {
namespace {

constexpr float ShortestLead = 0.1f;

}  // namespace

const Ball* SwipeMoment::AwaitedBall() {
    const Ball* ball = Grid::BM->BallComponent();
    const bool isComing = ball && !ball->IsBallExitTargetCharacterBuffer && ball->IsCharacterReturnThisBall &&
                          !ball->IsBallFlyingOutOrHittingNet() && ball->Position().z < 0;
    return isComing && !Player().GameBehaviour()->HasExecutedOrNextHitPoint() ? ball : nullptr;
}

float SwipeMoment::Nearness(const Ball& ball, float extraLead, float ahead) {
    const PlayerInputCharacterCommander& commander = *Player().InputCommmander;
    const float lead =
        engine::Max(PlayerInputCharacterCommander::CalcOptimalSwipeStartTime(), ShortestLead) + extraLead;

    float timeLeft = 0;
    const float timeToHit = ahead > 0 ? engine::Max(ball.TimeToReturnHit - ahead, 0) : ball.TimeToReturnHit;
    const TimingState timing = commander.CalcSwipeTiming(timeToHit, /*isBallReturn*/ false, &timeLeft);
    return timing == TimingState::Early ? 0 : engine::Clamp01((lead - timeLeft) / lead);
}

float SwipeMoment::SpeedAt(float nearness, float lowestSpeed) {
    return engine::Lerp(1, lowestSpeed, nearness);
}

}  // namespace Tutorial::Match
