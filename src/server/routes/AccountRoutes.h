#pragma once

#include "server/routes/Passwords.h"
#include "server/routes/Question.h"

/// Signing up, logging in and out, and linking an account to the social network.
namespace Server::AccountRoutes {

/// If the question has a provider's data in place of login and password, this logs in, and creates nothing.
engine::HttpAnswer SignUp(Database& db, const Question& question, Passwords& passwords);
engine::HttpAnswer LogIn(Database& db, const Question& question, Passwords& passwords);
engine::HttpAnswer LogOut(Database& db, const Question& question);

/// Only the link to the provider can be changed.
engine::HttpAnswer Update(Database& db, const Question& question, std::string_view userId);

}  // namespace Server::AccountRoutes
