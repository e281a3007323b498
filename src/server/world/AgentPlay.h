#pragma once

#include "server/store/Store.h"

/// What a person's agent does without them. Workers borrow its matches from a queue and play them.
namespace Server::AgentPlay {

/// After the player has registered new knowledge. The client asks for results while it starts, too early for any
/// worker, so the matches of the next absence are played now and kept back.
void QueueAwayMatches(Store& store, Player& player);

/// What a worker could borrow now, the oldest first.
std::vector<AgentMatch> Waiting(Store& store);
/// The first of these, as many as a worker gets at once.
std::vector<LeagueFixtures> OnOffer(Store& store);
/// Gives the worker what is on offer. Nobody else gets it for ten minutes.
void Lend(Store& store, const std::string& workerId);
/// The fixture as the worker plays it, without a result.
LeagueFixtures FixtureOf(Store& store, const AgentMatch& match);

/// Takes what a worker made of a match that it had borrowed.
void RecordResult(Store& store, AgentMatch match, const LeagueFixtures& played);
/// Leaves a result with the person whose agent was the top side of this rated match.
void RecordVisit(Store& store, const LeagueFixtures& played);

/// The results that the player has not been told yet, the newest first; they now count in the statistics.
std::vector<AgentMatch> Report(Store& store, PlayerData& profile);
std::vector<AgentMatch> LastReported(Store& store, const std::string& playerId);

}  // namespace Server::AgentPlay
