#pragma once

#include <cstdint>

namespace engine {
struct HttpAnswer;
}

namespace Networking::WWWUtility {

inline constexpr std::int32_t NoStatus = -1;

/// The number in the answer's status line, such as 404 in "HTTP/1.1 404 Not Found". NoStatus if no server has answered.
std::int32_t GetHttpStatusCode(const engine::HttpAnswer& answer);

}  // namespace Networking::WWWUtility
