/*
 * Splits the text into lines and each line at its first `=`, and keeps the pairs for Get.
 */
#include "agent/Configuration.h"

#include <charconv>
#include <sstream>

namespace ACAgent {

Configuration::Configuration(std::string_view text) {
    std::istringstream lines{std::string(text)};
    for (std::string line; std::getline(lines, line);) {
        if (line.ends_with('\r')) line.pop_back();
        const std::size_t equals = line.find('=');
        if (equals == std::string::npos) continue;

        std::int32_t value = 0;
        const char* end = line.data() + line.size();
        const auto [stop, error] = std::from_chars(line.data() + equals + 1, end, value);
        // The number must fill the rest of the line: "5x", "+5", " 5", an empty value or one
        // beyond 32 bits is skipped. A repeated name keeps its last valid value.
        if (error == std::errc() && stop == end) _values[line.substr(0, equals)] = value;
    }
}

std::int32_t Configuration::Get(std::string_view name) const {
    const auto found = _values.find(name);
    return found == _values.end() ? 0 : found->second;
}

}  // namespace ACAgent
