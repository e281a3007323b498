#pragma once

#include "engine/base/Bytes.h"

/// What the server understands of the files that agents have learned into.
namespace Server::Knowledge {

/// The knowledge without most of the strokes that aim to one side, so that the agent plays to the other; or all of it,
/// for every third seed. How strong he is does not change. It tells two pupils of one teacher apart.
engine::Bytes WithHabit(const engine::Bytes& knowledge, std::int32_t seed);

}  // namespace Server::Knowledge
