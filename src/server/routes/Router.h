#pragma once

#include "server/routes/Question.h"
#include "server/store/Crypto.h"

/// Which path leads where.
namespace Server::Router {

/// Throws a Failure for what the protocol refuses.
engine::HttpAnswer Answer(Database& db, const Question& question, Crypto::PasswordCost cost);

/// The most bytes that the body of a question may have; its path decides.
std::size_t BodyLimit(const Question& question);
inline const Failure BodyTooLarge{413, Failure::None, "request entity too large"};

}  // namespace Server::Router
