#include "competition/league/LeagueSchedule.h"

#include <algorithm>

#include "competition/league/League.h"

namespace {

constexpr std::int64_t ShortestFetchInterval = 1000;

std::int64_t NextChangeOf(const League& league, std::int64_t now) {
    switch (league.GetLeagueState(now).Period) {
        case LeaguePeriod::PRESEASON: return league.StartSeasonTimestamp;
        case LeaguePeriod::LEAGUE: return now + std::int64_t{league.NextDayInSec(now)} * 1000;
        case LeaguePeriod::POSTSEASON: break;
    }
    return league.EndSeasonTimestamp + league.DayLengthMs;
}

}  // namespace

void LeagueSchedule::RequestAt(std::int64_t time) {
    _nextUpdateRequestTime = IsTimePending() ? std::min(_nextUpdateRequestTime, time) : time;
}

bool LeagueSchedule::BeginFetch(std::int64_t now) {
    // Only a reply sets the next time. If the league in memory answered this fetch, there would be no next one.
    if (IsTimePending() && _nextUpdateRequestTime <= now) Expire();

    _lastUpdateRequestTime = now;
    _isGetLeagueInfoRequested = false;
    return _leagueExpirationTimeStamp && now < *_leagueExpirationTimeStamp;
}

void LeagueSchedule::OnLeague(const League& league, std::int64_t now) {
    if (league.Type == LeagueType::Super) RequestAt(std::max(NextChangeOf(league, now), now + ShortestFetchInterval));
    _leagueExpirationTimeStamp = now + LeagueExpirationTime;
}

void LeagueSchedule::ResetState() {
    _lastUpdateRequestTime = _nextUpdateRequestTime = _lastUpdateTime = 0;
    Expire();
}
