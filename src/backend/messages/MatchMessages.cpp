#include "backend/messages/MatchMessages.h"

#include <cmath>

#include "engine/base/Format.h"

namespace Networking::Messages {

void AbstractSaveMatchRequest::SetStats(const MatchOutcome& stats) {
    MatchStats = stats;
    Score0 = stats.FullGame ? stats.SetBottomPlayerScore() : stats.BottomPlayer.Points;
    Score1 = stats.FullGame ? stats.SetTopPlayerScore() : stats.TopPlayer.Points;
    MatchTime = stats.Duration;
}

AbstractSaveFixtureRequest::AbstractSaveFixtureRequest(const LeagueFixtures& fixture, const MatchOutcome& stats)
    : FixtureId(fixture.id), OpponentId(fixture.playerID_1) {
    SetStats(stats);
}

SignedText AbstractSaveFixtureRequest::Signed() const {
    const std::int64_t seconds = std::llrint(MatchTime);  // a half is rounded to the even number
    return {.Fields = engine::Format("{0}{1}{2}{3}", FixtureId, Score0, Score1, seconds),
            .HasPlayerId = false,
            .NinthFrom = FixtureId};
}

}  // namespace Networking::Messages
