#pragma once

#include "backend/messages/MatchMessages.h"
#include "server/functions/Call.h"

namespace Server {

/// What a client tells about a match that has ended, and how that changes its player. The server believes the client
/// about the points, which only the client has seen, but not about the reward.
class MatchResult {
public:
    /// Tests decide a match without playing it.
    static inline bool AreMatchesTimed = true;

    /// Refuses numbers that no match can have.
    explicit MatchResult(const Messages::AbstractSaveMatchRequest& request);

    bool HasWon() const { return _request.MatchStats.WinSide() == PlayerCourtSides::BottomPlayer; }

    /// How long the match has taken, by its own clock.
    float Seconds() const { return std::max(_request.MatchTime, _request.MatchStats.Duration); }

    /// No match that was played to this end can take less.
    float LeastSeconds() const;

    /// The fixture with its result, as it is to be stored. Tables are computed from its scores, so the scores always
    /// agree with HasWon.
    LeagueFixtures Played(LeagueFixtures fixture) const;

    /// Adds the reward to the wallet, and the match to the statistics.
    void Credit(Call& call, const Ticket& ticket) const;

private:
    Data::RewardData Reward(const Call& call, const Ticket& ticket, bool isRated) const;
    void CountMatch(Data::PlayerStatistics& statistics, MatchTypes type) const;
    void CountPoints(Data::PlayerStatistics& statistics, bool isRated) const;

    const Messages::AbstractSaveMatchRequest& _request;
};

}  // namespace Server
