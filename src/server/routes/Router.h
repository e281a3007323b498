#pragma once

#include "server/routes/Question.h"
#include "server/store/Crypto.h"

/// Which path leads where.
namespace Server::Router {

/// Throws a Failure for what needs no body to be refused: wrong keys, or a call or an upload without a session.
void CheckHead(Database& db, const Question& question);

/// Throws a Failure for what the protocol refuses.
engine::HttpAnswer Answer(Database& db, const Question& question, Crypto::PasswordCost cost);

/// The name of the file that is asked for; empty for any other question.
std::string_view FileAskedFor(const Question& question);

/// The most bytes that the body of a question may have; its path decides.
std::size_t BodyLimit(const Question& question);
inline const Failure BodyTooLarge{413, Failure::None, "request entity too large"};

}  // namespace Server::Router
