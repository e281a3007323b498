#pragma once

#include <cstdint>
#include <optional>

struct League;

/// When LeagueController has to ask the server for the league, and for how long the last answer will do. Times are Unix
/// milliseconds of the server.
class LeagueSchedule {
public:
    static constexpr std::int64_t LeagueExpirationTime = 60'000;
    static constexpr std::int64_t RetryDelay = 60'000;

    /// For as soon as possible.
    void Request() { _isGetLeagueInfoRequested = true; }
    /// Of two times that are still to come, the earlier one holds.
    void RequestAt(std::int64_t time);
    /// The next fetch goes to the server.
    void Expire() { _leagueExpirationTimeStamp.reset(); }

    bool IsDue(std::int64_t now) const {
        return _isGetLeagueInfoRequested || (IsTimePending() && _nextUpdateRequestTime < now);
    }
    /// Notes that a fetch begins, and tells whether the league in memory answers it.
    bool BeginFetch(std::int64_t now);
    void OnReply(std::int64_t now) { _lastUpdateTime = now; }
    /// A super league is fetched again when its day, or the wait before or after its season, is over.
    void OnLeague(const League& league, std::int64_t now);
    void OnFailure(std::int64_t now);

    std::int64_t LastDataUpdateTime() const { return _lastUpdateTime; }

    /// A request that waits outlasts it.
    void ResetState();

private:
    bool IsTimePending() const { return _lastUpdateRequestTime < _nextUpdateRequestTime; }

    std::int64_t _lastUpdateRequestTime = 0, _nextUpdateRequestTime = 0, _lastUpdateTime = 0;
    std::optional<std::int64_t> _leagueExpirationTimeStamp;
    bool _isGetLeagueInfoRequested = false;
};
