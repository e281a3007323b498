#pragma once

#include <cstdint>
#include <map>
#include <string>

#include "devtools/match/MatchWatcher.h"

/// A summary of many matches in a few lines: how points ended, how long rallies were, and which faults occurred. It
/// only keeps counts, so it does not grow with the number of matches.
class MatchSummary {
public:
    void Add(const MatchReport& match);
    /// Faults whose first line is the same are counted together.
    void AddFault(std::string_view text, std::int32_t seed);

    bool HasFaults() const { return !_faults.empty(); }
    double SimulatedSeconds() const;

    std::string DescribePlay() const;
    std::string DescribeFaults() const;

private:
    struct Fault {
        std::int32_t Count = 0;
        std::int32_t FirstSeed = 0;
    };

    std::string DescribeRallies() const;
    std::string ShareOfPoints(std::string_view name, std::int64_t count) const;

    std::int64_t _matches = 0, _bottomWins = 0, _points = 0, _firstFaults = 0, _steps = 0, _stepsAtTheNet = 0;
    std::map<PointEnding, std::int64_t> _endings;
    std::map<std::int32_t, std::int64_t> _ralliesByStrikes;
    std::map<std::string, Fault> _faults;
};
