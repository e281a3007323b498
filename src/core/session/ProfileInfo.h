#pragma once

#include <cstdint>
#include <string>

namespace Session {

/// Who logs in, and where.
struct ProfileInfo {
    std::int32_t ServerId = 0;
    std::string AuthType;  // a sign-in provider; empty for login and password
    std::string Login;
    std::string Password;
    bool IsLocalOnly = false;  // the device's own, and not taken from the saved game

    bool operator==(const ProfileInfo&) const = default;
};

}  // namespace Session
