#pragma once

#include <cstdint>

// Numbers of the web service that are not in Networking::ErrorCode.

namespace WebStatusCodes {
inline constexpr std::int32_t ERROR_USER_NOT_IN_LEAGUE = 400001;
inline constexpr std::int32_t ERROR_NEED_SIGNUP = 400002;
inline constexpr std::int32_t ERROR_NEED_RELOGIN = 400003;
inline constexpr std::int32_t ERROR_FB_NOT_LOGGED_IN = 400004;
inline constexpr std::int32_t ERROR_CONNECTION_FAILED = 500000;
inline constexpr std::int32_t ERROR_CONNECTION_TIMEOUT = 500001;
inline constexpr std::int32_t ERROR_UNSUPPORTED_METHOD = 500002;
inline constexpr std::int32_t ERROR_FB_NOT_INITIALIZED = 500003;
inline constexpr std::int32_t ERROR_PARSE_SCRIPT_ERROR = 500004;
}  // namespace WebStatusCodes

namespace ParseCodes {
inline constexpr std::int32_t ANOTHER_USER_ATTACHED = 208;
}  // namespace ParseCodes
