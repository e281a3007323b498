#pragma once

#include <vector>

#include "app/HeadlessMatches.h"
#include "devtools/agents/Contestant.h"
#include "devtools/agents/PlayTally.h"

/// Plays contestants against each other without a window, for teaching and for measuring agents.
class Sparring {
public:
    /// Those who play in turn, one match each.
    using Team = std::vector<Contestant>;

    /// The five styles of a grade: the scripts, and the agents that have learned from them.
    static Team TeachersOf(int grade);
    static Team AgentsOf(int grade, int level = Contestant::UsualLevel);

    /// So many tiebreaks with the seeds from `firstSeed` on, changing sides after each. The tally is the first team's.
    PlayTally Play(const Team& team, const Team& opponents, int tiebreaks, std::int32_t firstSeed);

    /// The first team's side.
    static PlayerCourtSides SideIn(std::int32_t seed) {
        return seed % 2 == 0 ? PlayerCourtSides::BottomPlayer : PlayerCourtSides::TopPlayer;
    }

    const MatchReport& LastMatch() const { return _lastMatch; }
    const HeadlessMatches& Matches() const { return _matches; }

private:
    HeadlessMatches _matches;
    MatchReport _lastMatch;
};
