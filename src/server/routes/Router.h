#pragma once

#include "server/routes/Passwords.h"
#include "server/routes/Question.h"

/// Decides by a question's path who answers it.
namespace Server::Router {

/// Throws a Failure for a question that can be refused without its body: with wrong keys, or a function call or an
/// upload without a session.
void CheckHead(Database& db, const Question& question);

/// Throws a Failure if the question is wrong by the protocol.
engine::HttpAnswer Answer(Database& db, const Question& question, Passwords& passwords);

/// Functions are quick. Logging in and files take longer.
bool IsFunctionCall(const Question& question);

/// The name of the file that the question asks for; empty for any other question.
std::string_view FileAskedFor(const Question& question);

/// How many bytes the body of a question may have, which depends on its path.
std::size_t BodyLimit(const Question& question);
inline const Failure BodyTooLarge{413, Failure::None, "request entity too large"};

}  // namespace Server::Router
