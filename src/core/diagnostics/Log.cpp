#include "core/diagnostics/Log.h"

#include "core/diagnostics/BackendLog.h"
#include "engine/base/Exception.h"

using engine::LogLevel;

void Log::Init() {
    engine::Log::SetStackTrace(LogLevel::Information, false);
}

void Log::WriteAndSend(LogEvent eventType, std::string_view code, std::string_view value) {
    WriteFormat("{0}: {1} {2}", eventType, code, value);
    BackendLog::Send(eventType, code, value);
}

void Log::WriteCategorized(LogLevel level, LogCategory category, std::string_view text) {
    engine::Log::Write(level, engine::Format("{0}: {1}", category, text));
    BackendLog::SendMod(LogEvent::logging, engine::ToText(category), engine::Log::WithoutSecrets(text));
}

void Log::WriteWithoutStack(std::string_view text) {
    const bool hadStackTrace = engine::Log::HasStackTrace(LogLevel::Information);
    engine::Log::SetStackTrace(LogLevel::Information, false);
    Write(text);
    engine::Log::SetStackTrace(LogLevel::Information, hadStackTrace);
}

std::string DebugUtility::ExtractStackTrace() {
    return engine::CallStack().Text();
}
