#pragma once

#include "server/routes/Question.h"

/// Uploads, downloads, and the only kind of object that a client may create.
namespace Server::FileRoutes {

engine::HttpAnswer Upload(Database& db, const Question& question, std::string_view name);
/// Needs neither keys nor a session.
engine::HttpAnswer Download(Database& db, std::string_view file);

/// Creates an "ACLogFiles" object, which keeps an uploaded log of an agent's decisions.
engine::HttpAnswer CreateAgentLog(Database& db, const Question& question);

}  // namespace Server::FileRoutes
