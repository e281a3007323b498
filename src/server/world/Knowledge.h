#pragma once

#include <optional>

#include "engine/base/Bytes.h"

/// What the server understands of the files that agents have learned into.
namespace Server::Knowledge {

/// The knowledge without most of the strokes that aim to one side, so that the agent plays to the other; or all of it,
/// for every third seed. He stays about as strong. It tells two pupils of one teacher apart, who is of this grade.
engine::Bytes WithHabit(const engine::Bytes& knowledge, int grade, std::int32_t seed);

/// Of the strokes that a person has taught, 0 to 1. None when they are too few to judge, or the file is something else.
std::optional<double> ShareOfPerfectStrokes(const engine::Bytes& file);

}  // namespace Server::Knowledge
