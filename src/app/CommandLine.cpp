#include "app/CommandLine.h"

#include <algorithm>

#include "engine/base/Format.h"
#include "engine/base/Strings.h"

namespace {

template <class Number> Number Parse(std::string_view option, std::string_view text) {
    if (const auto number = engine::ParseNumber<Number>(text)) return *number;
    throw UsageError(engine::Format("{0}: '{1}' is not the number that is needed here.", option, text));
}

}  // namespace

bool CommandLine::Has(std::string_view option) const {
    return std::ranges::find(_arguments, option) != _arguments.end();
}

std::string CommandLine::Text(std::string_view option, std::string_view fallback) const {
    return std::string(Value(option).value_or(fallback));
}

int CommandLine::Integer(std::string_view option, int fallback) const {
    const auto value = Value(option);
    return value ? Parse<int>(option, *value) : fallback;
}

double CommandLine::Number(std::string_view option, double fallback) const {
    const auto value = Value(option);
    return value ? Parse<double>(option, *value) : fallback;
}

glm::ivec2 CommandLine::Size(std::string_view option, glm::ivec2 fallback) const {
    auto value = Value(option);
    if (!value) return fallback;

    const int width = Parse<int>(option, engine::TakeUntil(*value, 'x'));
    const int height = Parse<int>(option, *value);
    if (width <= 0 || height <= 0) throw UsageError(engine::Format("{0} needs a size such as 1280x720.", option));
    return {width, height};
}

std::optional<std::string_view> CommandLine::Value(std::string_view option) const {
    auto place = std::ranges::find(_arguments, option);
    if (place == _arguments.end()) return std::nullopt;
    if (++place == _arguments.end() || place->starts_with("--")) {
        throw UsageError(engine::Format("{0} needs a value.", option));
    }
    return *place;
}
