#pragma once

#include <cstdint>
#include <optional>

struct League;

/// Decides when LeagueController has to ask the server for the league, and how long an answer is valid. Times are Unix
/// milliseconds of the server.
class LeagueSchedule {
public:
    static constexpr std::int64_t LeagueExpirationTime = 60'000;

    /// Asks for a fetch as soon as possible.
    void Request() { _isGetLeagueInfoRequested = true; }
    /// Asks for a fetch at that time. If there is another request for a later time, the earlier one counts.
    void RequestAt(std::int64_t time);
    /// Makes the next fetch ask the server, instead of using the league in memory.
    void Expire() { _leagueExpirationTimeStamp.reset(); }

    bool IsDue(std::int64_t now) const {
        return _isGetLeagueInfoRequested || (IsTimePending() && _nextUpdateRequestTime < now);
    }
    /// Notes that a fetch begins. Returns whether the league in memory is still valid, so that the server need not be
    /// asked.
    bool BeginFetch(std::int64_t now);
    void OnReply(std::int64_t now) { _lastUpdateTime = now; }
    /// A super league is fetched again when its day, or the wait before or after its season, is over.
    void OnLeague(const League& league, std::int64_t now);

    std::int64_t LastDataUpdateTime() const { return _lastUpdateTime; }

    /// Forgets the times, but not a request that has not been carried out yet.
    void ResetState();

private:
    bool IsTimePending() const { return _lastUpdateRequestTime < _nextUpdateRequestTime; }

    std::int64_t _lastUpdateRequestTime = 0, _nextUpdateRequestTime = 0, _lastUpdateTime = 0;
    std::optional<std::int64_t> _leagueExpirationTimeStamp;
    bool _isGetLeagueInfoRequested = false;
};
