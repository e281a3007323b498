#pragma once

#include <cstdint>
#include <map>
#include <string>
#include <string_view>

namespace ACAgent {

/// The numbers with which an agent is created: lines of `name=integer`. Other lines are skipped.
class Configuration {
public:
    explicit Configuration(std::string_view text);

    /// Returns 0 for an unknown name.
    std::int32_t Get(std::string_view name) const;

private:
    std::map<std::string, std::int32_t, std::less<>> _values;
};

}  // namespace ACAgent
