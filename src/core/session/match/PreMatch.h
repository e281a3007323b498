#pragma once

#include <memory>

#include "backend/tasks/INetworkTask.h"
#include "engine/scene/Component.h"

struct LeagueFixtures;

namespace Session {

/// What every match goes through between its description and its first serve: `Grid::SEC->PreMatch()`. It loads the
/// opponent and what both agents have learned, pays for the match, introduces the two players and starts the referee.
class PreMatch : public engine::Component {
public:
    /// How often a task is tried before it counts as failed.
    static constexpr int MaxAttempts = 5;

    /// Starts the session's current match in the club that is loaded. Only matches of leagues and tournaments have a
    /// fixture.
    void StartMatchEx(std::shared_ptr<LeagueFixtures> fixture);
    /// True until the referee has taken over, or the loading has failed.
    bool IsRunning() const;

    /// Ends the introduction early. At any other time it does nothing.
    void BreakPreMatchAnim();

    /// For a game that is unloaded.
    void ResetState() { engine::Runner::StopAll(*this); }

private:
    engine::Routine LoadDataThenAnimateCoroutine(std::shared_ptr<LeagueFixtures> fixture);
    static engine::Routine WaitWithRetries(Networking::NetworkTaskPtr<> task);
    static void DressCharacters();
    engine::Routine PreMatchCoroutineNewUI();
    static engine::Routine StartMatchCoroutine();

    engine::Handle _loadDataCoroutine, _preMatchCoroutine, _startMatchCoroutine;
};

}  // namespace Session
