#pragma once

#include <string>
#include <string_view>

#include "core/diagnostics/LogEvent.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"

enum class LogCategory {
    General,
    Tutorial,
    UI,
    ACManager,
    ACLSManager,
    RefManager,
    Recordings,
    Match,
    AdsManager,
    Facebook,
    Shop,
    Session
};
ENUM_NAMES(LogCategory, General, Tutorial, UI, ACManager, ACLSManager, RefManager, Recordings, Match, AdsManager,
           Facebook, Shop, Session)

/// The game's way into the engine's log. A message with a category also goes to the statistics server. A text without
/// values is no format, so it may hold braces.
class Log {
public:
    /// From now on plain messages carry no stack trace.
    static void Init();

    static void Write(LogCategory category, std::string_view format, const auto&... values) {
        WriteCategorized(engine::LogLevel::Information, category, engine::Format(format, values...));
    }

    static void WriteWarning(LogCategory category, std::string_view format, const auto&... values) {
        WriteCategorized(engine::LogLevel::Warning, category, engine::Format(format, values...));
    }

    /// Code and value are sent as they are, unescaped.
    static void WriteAndSend(LogEvent eventType, std::string_view code, std::string_view value);

    static void Write(std::string_view message) { engine::Log::Info(message); }
    static void WriteFormat(std::string_view format, const auto&... values) {
        Write(engine::Format(format, values...));
    }

    /// Never with a stack trace.
    static void WriteLine(std::string_view format, const auto&... values) {
        WriteWithoutStack(engine::Format(format, values...));
    }

private:
    static void WriteCategorized(engine::LogLevel level, LogCategory category, std::string_view text);
    static void WriteWithoutStack(std::string_view text);
};

namespace DebugUtility {

std::string ExtractStackTrace();

}
