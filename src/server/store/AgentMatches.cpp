#include "server/store/AgentMatches.h"

namespace Server {

namespace {

constexpr int KeptReportedResults = 20;

}  // namespace

std::optional<AgentMatch> AgentMatches::Find(std::string_view fixtureId) const {
    const auto rows = _db.Rows<std::string, std::string, std::string, AgentMatch::Kinds, AgentMatch::States,
                               std::int64_t, std::string, std::int64_t, std::int32_t, std::int32_t, std::int32_t,
                               std::optional<std::int32_t>, std::string>(
        R"(SELECT fixture, player, opponent, kind, state, time, worker, lent_until, times_lent, agent_score,
                  opponent_score, highlight_rating, file FROM agent_matches WHERE fixture = ?)",
        fixtureId);
    return rows.empty() ? std::nullopt : std::optional(std::make_from_tuple<AgentMatch>(rows.front()));
}

std::vector<AgentMatch> AgentMatches::Of(std::string_view playerId) const {
    return FindAll(_db.Column<std::string>("SELECT fixture FROM agent_matches WHERE player = ? ORDER BY no", playerId));
}

bool AgentMatches::HaveOpponent(std::string_view playerId) const {
    return _db.Any("SELECT 1 FROM agent_matches WHERE opponent = ? LIMIT 1", playerId);
}

std::vector<AgentMatch> AgentMatches::Waiting(std::int64_t now, std::int64_t leaguesSince, std::int32_t mostLoans,
                                              std::size_t limit) const {
    // Matches that a player got together have the same time. Those that were taken before count as played.
    return FindAll(_db.Column<std::string>(
        R"(SELECT fixture FROM agent_matches AS match
           WHERE state = ?1 AND lent_until <= ?2 AND iif(kind = ?3, time > ?4, times_lent < ?5)
           ORDER BY kind <> ?3,
                    (SELECT count(*) FROM agent_matches AS other
                     WHERE other.player = match.player AND other.kind = match.kind AND other.time = match.time
                         AND (other.state <> ?1 OR other.lent_until > ?2 OR other.no < match.no)),
                    no
           LIMIT ?6)",
        AgentMatch::States::Queued, now, AgentMatch::Kinds::League, leaguesSince, mostLoans, limit));
}

std::int64_t AgentMatches::EndOfLastLoan() const {
    return _db.Value<std::int64_t>("SELECT max(lent_until) FROM agent_matches").value();
}

std::vector<AgentMatch> AgentMatches::FindAll(const std::vector<std::string>& fixtureIds) const {
    std::vector<AgentMatch> matches;
    for (const std::string& id : fixtureIds) matches.push_back(Find(id).value());
    return matches;
}

void AgentMatches::Save(const AgentMatch& match) {
    _db.Run(R"(REPLACE INTO agent_matches VALUES ((SELECT no FROM agent_matches WHERE fixture = ?1),
                   ?1, ?, ?, ?, ?, ?, ?, ?, ?, ?, ?, ?, nullif(?, '')))",
            match.FixtureId, match.PlayerId, match.OpponentId, match.Kind, match.State, match.Time, match.WorkerId,
            match.LentUntil, match.TimesLent, match.AgentScore, match.OpponentScore, match.HighlightRating,
            match.RecordingFile);
    _db.Run(R"(DELETE FROM agent_matches WHERE no IN
               (SELECT no FROM agent_matches WHERE player = ? AND state = ? ORDER BY no DESC LIMIT -1 OFFSET ?))",
            match.PlayerId, AgentMatch::States::Reported, KeptReportedResults);
}

void AgentMatches::MakeNewest(std::string_view fixtureId) {
    _db.Run("UPDATE agent_matches SET no = (SELECT max(no) + 1 FROM agent_matches) WHERE fixture = ?", fixtureId);
}

void AgentMatches::Remove(std::string_view fixtureId) {
    _db.Run("DELETE FROM agent_matches WHERE fixture = ?", fixtureId);
}

void AgentMatches::RemoveAllOf(std::string_view playerId) {
    _db.Run("DELETE FROM agent_matches WHERE player = ?", playerId);
}

}  // namespace Server
