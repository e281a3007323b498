#pragma once

#include "server/store/Store.h"

/// Matches that a person's agent plays without them. Workers take these from a queue and play them.
namespace Server::AgentPlay {

/// Called after the player has registered new knowledge. The client asks for results while it starts, when no worker
/// could have played yet; so the matches for the player's next absence are played now, and their results are kept back.
void QueueAwayMatches(Store& store, Player& player);

/// The matches that a worker would get now, those first that are to be played first.
std::vector<AgentMatch> Waiting(Store& store);
/// Those matches as the fixtures of a league, in which their opponents have the form of their own leagues.
League OnOffer(Store& store);
/// Gives matches to the worker. No other worker gets them for ten minutes.
void Lend(Store& store, const std::vector<LeagueFixtures>& fixtures, const std::string& workerId);
/// The fixture for the worker, without a result.
LeagueFixtures FixtureOf(Store& store, const AgentMatch& match);

/// Stores the result of a match that a worker had taken.
void RecordResult(Store& store, AgentMatch match, const LeagueFixtures& played);
/// Notes this rated match for the person whose agent played the top side.
void RecordVisit(Store& store, const LeagueFixtures& played);

/// The results that the player has not been told yet; the newest comes first. They are now added to the statistics.
std::vector<AgentMatch> Report(Store& store, PlayerData& profile);
std::vector<AgentMatch> LastReported(Store& store, const std::string& playerId);

}  // namespace Server::AgentPlay
