#pragma once

#include <memory>

#include "backend/tasks/INetworkTask.h"
#include "engine/scene/Component.h"

struct LeagueFixtures;

namespace Session {

/// The road that every match takes from its description to its first serve: `Grid::SEC->PreMatch()`. It loads the
/// opponent and both agents' knowledge, has the match paid, introduces the two players and starts the referee.
class PreMatch : public engine::Component {
public:
    /// How often a task is run before its failure is final.
    static constexpr int MaxAttempts = 5;

    /// For the session's current match, in the club that is loaded. Only leagues and tournaments have a fixture.
    void StartMatchEx(std::shared_ptr<LeagueFixtures> fixture);
    /// Until the referee has the match, or the loading has failed.
    bool IsRunning() const;

    /// Cuts the introduction short; at any other time it does nothing.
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
