#include "tutorial/match/shots/FreshServe.h"

#include "core/session/Grid.h"
#include "match/referee/Judge.h"
#include "match/referee/WaitConditions.h"

namespace Tutorial::Match {

engine::Routine BeginFreshServe() {
    YieldInstructions::WaitForNewServe serve;
    if (!Grid::JDG->IsServeWaitAfterScore()) Grid::JDG->InterruptServe(/*tutorialTransitionDelay*/ 0);
    // Not through the player's wish to play on, which is refused for a second after a net ball.
    Grid::JDG->InterruptTransition();
    co_await serve;
}

}  // namespace Tutorial::Match
