#pragma once

#include <string_view>

namespace engine {

enum class LogLevel { Information, Warning, Error, Exception, Assertion };

/// The engine's log. Any thread may write to it.
class Log {
public:
    static void Info(std::string_view text) { Write(LogLevel::Information, text); }
    static void Warning(std::string_view text) { Write(LogLevel::Warning, text); }
    static void Error(std::string_view text) { Write(LogLevel::Error, text); }

    static void Write(LogLevel level, std::string_view text, std::string_view stack = {});

    /// For what would come again in every frame: only the first message with this text is written.
    static void Once(LogLevel level, std::string_view text);
};

}  // namespace engine
