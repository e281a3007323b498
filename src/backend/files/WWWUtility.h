#pragma once

#include <cstdint>

namespace engine {
struct HttpAnswer;
}

namespace Networking::WWWUtility {

inline constexpr std::int32_t NoStatus = -1;

/// From the answer's status line, as in "HTTP/1.1 404 Not Found". NoStatus when no server has sent one.
std::int32_t GetHttpStatusCode(const engine::HttpAnswer& answer);

}  // namespace Networking::WWWUtility
