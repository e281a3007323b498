#pragma once

#include <vector>

#include "app/HeadlessMatches.h"
#include "devtools/agents/Contestant.h"
#include "devtools/agents/PlayTally.h"

/// Lets contestants play against each other without a window, to teach and to measure agents.
class Sparring {
public:
    /// Contestants who take turns, one match each.
    using Team = std::vector<Contestant>;

    /// The five styles of a grade, played by the scripts or by the agents that have learned from them.
    static Team TeachersOf(int grade);
    static Team AgentsOf(int grade, int level = Contestant::UsualLevel);

    /// A computer player of the career with this rating, and one of each style.
    static Contestant CareerPlayer(std::string_view style, std::int32_t rating);
    static Team CareerPlayers(std::int32_t rating);

    /// Plays so many tiebreaks, with the seeds from `firstSeed` on. The teams change sides after each. The tally is
    /// that of the first team.
    PlayTally Play(const Team& team, const Team& opponents, int tiebreaks, std::int32_t firstSeed);

    /// The side on which the first team plays.
    static PlayerCourtSides SideIn(std::int32_t seed) {
        return seed % 2 == 0 ? PlayerCourtSides::BottomPlayer : PlayerCourtSides::TopPlayer;
    }

    const MatchReport& LastMatch() const { return _lastMatch; }
    const HeadlessMatches& Matches() const { return _matches; }

private:
    HeadlessMatches _matches;
    MatchReport _lastMatch;
};
