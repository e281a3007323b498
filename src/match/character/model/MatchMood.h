#pragma once

#include <string_view>

struct MatchOutcome;

/// What a match leaves on a player's face while its result is shown. Shares of the head's blend shapes, from 0 to 1.
struct MatchMood {
    float Smile = 0, Frown = 0, OpenMouth = 0, Sorrow = 0, Wry = 0;
    float Eyelids = 0;  // how far they hang
    float Nod = 0;      // degrees by which the head hangs

    /// The score decides, and a little also who it is: from crushed to rueful, and from beaming to
    /// relieved.
    static const MatchMood& After(const MatchOutcome& match, bool hasWon, std::string_view playerId);

    /// The loser's score as a share of the winner's.
    static float Closeness(const MatchOutcome& match);

    static const MatchMood Crushed, Annoyed, Rueful;
    static const MatchMood Beaming, Proud, Relieved;
};
