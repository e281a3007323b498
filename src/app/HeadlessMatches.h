#pragma once

#include "app/Exhibition.h"
#include "devtools/match/MatchSummary.h"
#include "engine/scene/Engine.h"

/// Plays exhibition matches in an engine of its own, as fast as the machine can, and notes whatever goes wrong in them.
class HeadlessMatches {
public:
    HeadlessMatches();
    ~HeadlessMatches();

    MatchReport Play(std::shared_ptr<MatchInfo> match, const Exhibition::Briefing& briefing);

    /// Writes the match that was played last, reads it and simulates it again; true when nothing differs.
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
