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

/// What a player does otherwise than the teacher from whom their agent has learned.
struct Manner {
    int AimsWider;      // in centimetres, with perfectly timed strokes
    int RunsBackLater;  // after a stroke, in physics steps
};

/// Rallies get shorter by it: who aims near the lines hits more winners, and who runs back late leaves a corner open.
/// Only perfect strokes, which never go out, are aimed wider, so the strong give few points away. The best two grades
/// play short rallies anyway, so theirs stays as it is. The lowest two are slow and aim far inside the lines, whatever
/// the manner: they are beaten by winners as often as by their own errors.
engine::Bytes InManner(engine::Bytes knowledge, int grade, const Manner& manner);

/// The share, from 0 to 1, of perfectly timed strokes among those that a person has taught. None if there are too few,
/// or if the file contains something else.
std::optional<double> ShareOfPerfectStrokes(const engine::Bytes& file);

}  // namespace Server::Knowledge
