#pragma once

#include <glm/glm.hpp>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Exception.h"

/// The command line asks for something that the program does not have. The message tells what.
class UsageError : public engine::Exception {
public:
    using Exception::Exception;
};

/// The program's arguments: switches, and options with one value. A value of the wrong kind throws a UsageError.
class CommandLine {
public:
    explicit CommandLine(std::vector<std::string> arguments) : _arguments(std::move(arguments)) {}

    const std::vector<std::string>& Arguments() const { return _arguments; }

    /// Throws a UsageError for an option that the help does not mention, and for a word before the first option.
    void RefuseWhatIsNotIn(std::string_view help) const;

    bool Has(std::string_view option) const;
    std::string Text(std::string_view option, std::string_view fallback = {}) const;
    /// The second value of an option that has two.
    std::string SecondText(std::string_view option) const;
    int Integer(std::string_view option, int fallback) const;
    double Number(std::string_view option, double fallback) const;

    /// Reads a size such as 1280x720.
    glm::ivec2 Size(std::string_view option, glm::ivec2 fallback) const;

private:
    std::optional<std::string_view> Value(std::string_view option) const;

    std::vector<std::string> _arguments;
};
