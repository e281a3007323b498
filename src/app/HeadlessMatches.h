#pragma once

#include "app/Exhibition.h"
#include "devtools/match/MatchSummary.h"
#include "engine/scene/Engine.h"

/// Plays exhibition matches in an engine of its own, as fast as the machine can, and notes every fault in them.
class HeadlessMatches {
public:
    HeadlessMatches();
    ~HeadlessMatches();

    MatchReport Play(std::shared_ptr<MatchInfo> match, const Exhibition::Briefing& briefing);

    /// Writes the recording of the last match, reads it again and replays it. Returns whether the replay was the same.
    bool Replay();

    const MatchSummary& Summary() const { return _summary; }
    std::string DescribeCost() const;
    int ExitCode() const { return _summary.HasFaults() ? 1 : 0; }

private:
    engine::Engine _engine;
    MatchSummary _summary;
    std::int32_t _seed = 0;
    double _cpuSeconds = 0;
    engine::Connection _logHook;
};
