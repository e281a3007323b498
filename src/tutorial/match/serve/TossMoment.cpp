#include "tutorial/match/serve/TossMoment.h"

#include "core/runtime/IBugReportService.h"
#include "core/session/Grid.h"
#include "engine/scene/Clock.h"
#include "match/referee/strike/ServeGame.h"

namespace Tutorial::Match {

namespace {

constexpr double LongestWait = 15;  // real seconds

bool IsTossInAir() {
    const ServeMiniGameStatus status = ServeGame::Instance->Status();
    return status == ServeMiniGameStatus::UpdateDelay || status == ServeMiniGameStatus::Update;
}

bool IsTooEarly() {
    return ServeGame::Instance->Timing() == TimingState::Early;
}

}  // namespace

bool IsTossAtItsBest() {
    return IsTossInAir() && !IsTooEarly();
}

engine::Routine WaitForPerfectToss() {
    // The lesson may begin while the toss is being started, when the toss has no state yet.
    co_await engine::NextStep{};
    const double begin = engine::Time().Real();
    while (IsTossInAir() && IsTooEarly()) {
        co_await engine::NextStep{};
        if (engine::Time().Real() - begin > LongestWait) {
            Grid::BugReporter->SendAutoReport("Wait for serve more than 15 seconds");
            co_return;
        }
    }
}

}  // namespace Tutorial::Match
