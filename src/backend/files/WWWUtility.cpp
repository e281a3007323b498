#include "backend/files/WWWUtility.h"

#include "engine/base/Strings.h"
#include "engine/net/HttpMessage.h"

std::int32_t Networking::WWWUtility::GetHttpStatusCode(const engine::HttpAnswer& answer) {
    const auto line = answer.Headers.find("STATUS");
    if (line == answer.Headers.end()) return NoStatus;

    const std::vector<std::string_view> parts = engine::Split(line->second, ' ');
    return parts.size() < 2 ? NoStatus : engine::ParseNumber<std::int32_t>(parts[1]).value_or(NoStatus);
}
