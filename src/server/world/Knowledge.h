#pragma once

#include <optional>

#include "engine/base/Bytes.h"

/// Reads and changes the files with what agents have learned.
namespace Server::Knowledge {

/// Leaves out most of the strokes that aim to one side, so that the agent plays to the other; for every third seed it
/// changes nothing. The agent stays about as strong. So agents that have learned from the same teacher, who is of this
/// grade, can be told apart.
engine::Bytes WithHabit(const engine::Bytes& knowledge, int grade, std::int32_t seed);

/// The knowledge of a player between two teachers: the share, from 0 to 1, of the decisions is as the higher one's.
engine::Bytes Mix(const engine::Bytes& lower, const engine::Bytes& higher, double share, std::int32_t seed);

/// What a player does otherwise than the teacher from whom their agent has learned. Lengths are centimetres, delays
/// physics steps, and the rest chances in percent.
struct Manner {
    int AimsWider = 0;  // perfectly timed strokes
    /// How long grades 0 to 2 stay in the middle after a stroke from there, before they leave one half open.
    int BeginnersDelay = 0;

    int AimsDeeper = 0;
    int Perfect = 0;     // more strokes that are timed perfectly
    int TooLong = 0;     // of the others, those that may well go out
    int StandsBack = 0;  // farther from the net; below 0 nearer

    /// Of the strokes from the baseline, those that are sliced, and of the slices those that drop behind the net.
    int Slices = 0, Drops = 0;
    int Lobs = 0;  // when the ball is hard to reach

    /// Coming to the net, after a stroke from no farther back than the baseline and after the serve.
    int Approaches = 0, ServesAndVolleys = 0;
};

/// Lays the manner over the knowledge, so that the player can be told from others within a match. The best two grades
/// stay as they are, because their strength hangs on every decimetre. The lowest three are slow, aim far inside the
/// lines, and leave one half of their court open after a stroke: they are beaten by winners more often than by their
/// own errors. Grade 0 is for whoever has just begun: they play to the middle.
engine::Bytes InManner(engine::Bytes knowledge, int grade, const Manner& manner, std::int32_t seed);

}  // namespace Server::Knowledge
