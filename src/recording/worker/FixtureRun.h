#pragma once

#include <memory>
#include <string>

#include "engine/scene/Routine.h"
#include "recording/worker/ServerSimulationStatistics.h"

struct League;
struct LeagueFixtures;
struct LeaguePlayer;

/// The worker's usual job: borrows the fixtures that wait on the server, and plays them one by one, agent against
/// agent. Their results and recordings go to the server as those of any match do.
class FixtureRun {
public:
    static constexpr float SERVER_TIME_ACCELERATION = 6;
    /// In seconds of real time.
    static constexpr double WAIT_TIME_FOR_BACKEND_SECONDS = 10;

    explicit FixtureRun(std::string fixtureLabel) : _fixtureLabel(std::move(fixtureLabel)) {}

    /// Plays the fixtures; to be started after the login. What it throws ends the run. A fixture that cannot be played
    /// is reported and passed over.
    engine::Routine StartMatchSimulation();

    /// The sums of all runs, beside the data folder.
    static std::string StatisticsPath();

private:
    using Fixture = std::shared_ptr<LeagueFixtures>;
    using Player = std::shared_ptr<LeaguePlayer>;

    engine::Routine GetReplayData();
    engine::Routine StartLoadAc() const;
    engine::Routine ProcessAllActiveFixtures();
    /// Reports a fixture that lacks a player or a player's knowledge, and answers false for it.
    bool CheckPlayers(const LeagueFixtures& fixture) const;
    Player PlayerOf(std::string_view id) const;
    engine::Routine PlayGame(Fixture fixture, std::int32_t seed);
    static engine::Routine LoadAgentLogs(std::string playerId);
    static engine::Routine WaitForResultAndFiles();
    engine::Routine SaveSimulationStatistics() const;

    const std::string _fixtureLabel;
    std::shared_ptr<League> _league;
    std::string _leagueJson;  // as the server sent it, for bug reports
    ServerSimulationStatistics _statistics;
};
