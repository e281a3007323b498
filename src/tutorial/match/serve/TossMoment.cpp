#include "tutorial/match/serve/TossMoment.h"

#include "match/referee/strike/ServeGame.h"

namespace Tutorial::Match {

bool IsTossInAir() {
    const ServeMiniGameStatus status = ServeGame::Instance->Status();
    return status == ServeMiniGameStatus::UpdateDelay || status == ServeMiniGameStatus::Update;
}

engine::Routine WaitForPerfectToss() {
    // The lesson may begin inside the very call that starts the toss.
    co_await engine::NextStep{};
    while (IsTossInAir() && ServeGame::Instance->Timing() == TimingState::Early) co_await engine::NextStep{};
}

}  // namespace Tutorial::Match
