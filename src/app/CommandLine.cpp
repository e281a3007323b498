#include "app/CommandLine.h"

#include <algorithm>
#include <cctype>

#include "engine/base/Format.h"
#include "engine/base/Strings.h"

namespace {

template <class Number> Number Parse(std::string_view option, std::string_view text) {
    if (const auto number = engine::ParseNumber<Number>(text)) return *number;
    throw UsageError(engine::Format("{0}: '{1}' is not the number that is needed here.", option, text));
}

bool IsOption(std::string_view argument) {
    return argument.starts_with('-') && !engine::ParseNumber<double>(argument);
}

/// Whether the help mentions the option. For an option such as -Name:VALUES, only the part before the colon counts.
bool NamesOption(std::string_view help, std::string_view argument) {
    const std::string_view option = argument.substr(0, argument.find(':'));
    const auto isInWord = [help](std::size_t at) {
        return at < help.size() && (std::isalnum(static_cast<unsigned char>(help[at])) || help[at] == '-');
    };
    for (std::size_t at = help.find(option); at != help.npos; at = help.find(option, at + 1)) {
        if (!isInWord(at - 1) && !isInWord(at + option.size())) return true;
    }
    return false;
}

}  // namespace

void CommandLine::RefuseWhatIsNotIn(std::string_view help) const {
    for (const std::string& argument : _arguments) {
        const bool isKnown = IsOption(argument) ? NamesOption(help, argument) : &argument != &_arguments.front();
        if (isKnown) continue;

        // The part after a colon is left out, because it may be a password.
        throw UsageError(engine::Format("There is no option '{0}'.", argument.substr(0, argument.find(':'))));
    }
}

bool CommandLine::Has(std::string_view option) const {
    return std::ranges::find(_arguments, option) != _arguments.end();
}

std::string CommandLine::Text(std::string_view option, std::string_view fallback) const {
    return std::string(Value(option).value_or(fallback));
}

std::string CommandLine::SecondText(std::string_view option) const {
    const auto place = std::ranges::find(_arguments, option);
    if (_arguments.end() - place < 3) throw UsageError(engine::Format("{0} needs two values.", option));
    return place[2];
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
