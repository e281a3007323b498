#pragma once

#include <cstdint>
#include <string>

namespace Session {

/// Who logs in, and on which server.
struct ProfileInfo {
    std::int32_t ServerId = 0;
    std::string AuthType;  // the sign-in provider; empty for a login with a password
    std::string Login;
    std::string Password;
    bool IsLocalOnly = false;  // stored on this device, and not read from the saved game

    bool operator==(const ProfileInfo&) const = default;
};

}  // namespace Session
