#include "backend/parse/ParseUser.h"

#include <mutex>

#include "engine/base/Log.h"
#include "engine/base/Statics.h"
#include "engine/storage/Secrets.h"

namespace Networking {
namespace {

std::mutex userMutex;
std::optional<ParseUser> currentUser;
bool isUserRead = false;
std::string userSecret(ParseUser::Secret);

const engine::StaticReset forgetUser{[] {
    const std::lock_guard lock(userMutex);
    currentUser.reset();
    isUserRead = false;
    userSecret = ParseUser::Secret;
}};

std::string UserSecret() {
    const std::lock_guard lock(userMutex);
    return userSecret;
}

void Remember(std::optional<ParseUser> user) {
    if (user) engine::Log::Conceal(user->SessionToken);

    const std::lock_guard lock(userMutex);
    currentUser = std::move(user);
    isUserRead = true;
}

}  // namespace

void ParseUser::KeepUnder(std::string secret) {
    const std::lock_guard lock(userMutex);
    userSecret = std::move(secret);
    currentUser.reset();
    isUserRead = false;
}

std::optional<ParseUser> ParseUser::Current() {
    {
        const std::lock_guard lock(userMutex);
        if (isUserRead) return currentUser;
        isUserRead = true;  // set first, because a log message during the reading asks for the user again
    }
    const auto stored = engine::Json::TryParse(engine::Secrets::Get(UserSecret()).value_or(""));
    if (stored && (*stored)["sessionToken"].IsText()) Remember(stored->As<ParseUser>());
    return Current();
}

void ParseUser::SetCurrent(std::optional<ParseUser> user) {
    Remember(user);
    if (user) {
        engine::Secrets::Set(UserSecret(), engine::ToJson(*user).ToString());
    } else {
        engine::Secrets::Delete(UserSecret());
    }
}

}  // namespace Networking
