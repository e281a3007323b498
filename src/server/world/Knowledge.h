#pragma once

#include "engine/base/Bytes.h"

/// Joins the files with what agents have learned.
namespace Server::Knowledge {

/// The knowledge of a player between two teachers: the share, from 0 to 1, of the decisions is as the higher one's.
engine::Bytes Mix(const engine::Bytes& lower, const engine::Bytes& higher, double share, std::int32_t seed);

}  // namespace Server::Knowledge
