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

/// The game writes to the engine's log through this class. A message with a category is also sent to the statistics
/// server. If there are no values, the text is not a format, so it may contain braces.
class Log {
public:
    /// After this, ordinary messages have no stack trace.
    static void Init();

    static void Write(LogCategory category, std::string_view format, const auto&... values) {
        WriteCategorized(engine::LogLevel::Information, category, engine::Format(format, values...));
    }

    static void WriteWarning(LogCategory category, std::string_view format, const auto&... values) {
        WriteCategorized(engine::LogLevel::Warning, category, engine::Format(format, values...));
    }

    /// Code and value are sent unchanged.
    static void WriteAndSend(LogEvent eventType, std::string_view code, std::string_view value);

    static void Write(std::string_view message) { engine::Log::Info(message); }
    static void WriteFormat(std::string_view format, const auto&... values) {
        Write(engine::Format(format, values...));
    }

    /// Writes a line without a stack trace.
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
