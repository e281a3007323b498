#pragma once

#include "server/routes/Question.h"
#include "server/store/Crypto.h"

/// Signing up, logging in and out, and linking.
namespace Server::AccountRoutes {

/// With a provider's data in place of login and password it is a log-in, which makes the account if there is none.
engine::HttpAnswer SignUp(Database& db, const Question& question, Crypto::PasswordCost cost);
engine::HttpAnswer LogIn(Database& db, const Question& question);
engine::HttpAnswer LogOut(Database& db, const Question& question);

/// All that can be changed of a user is the link to the provider.
engine::HttpAnswer Update(Database& db, const Question& question, std::string_view userId);

}  // namespace Server::AccountRoutes
