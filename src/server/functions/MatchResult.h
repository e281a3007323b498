#pragma once

#include "backend/messages/MatchMessages.h"
#include "server/functions/Call.h"

namespace Server {

/// What a client says of a match that has ended, and what that does to its player. The client is believed about the
/// points, which only it has seen, but not about the reward.
class MatchResult {
public:
    /// Refuses numbers that no match has.
    explicit MatchResult(const Messages::AbstractSaveMatchRequest& request);

    bool HasWon() const { return _request.MatchStats.WinSide() == PlayerCourtSides::BottomPlayer; }

    /// The fixture as it is stored from now on. Tables count by its scores, so they always agree with HasWon.
    LeagueFixtures Played(LeagueFixtures fixture) const;

    /// Credits the reward and counts the match.
    void Credit(Call& call, const Ticket& ticket) const;

private:
    Data::RewardData Reward(const Call& call, const Ticket& ticket, bool isRated) const;
    void CountMatch(Data::PlayerStatistics& statistics, MatchTypes type) const;
    void CountPoints(Data::PlayerStatistics& statistics, bool isRated) const;

    const Messages::AbstractSaveMatchRequest& _request;
};

}  // namespace Server
