#include "engine/Log.h"

#include <cstdio>
#include <mutex>
#include <set>
#include <string>

#include "engine/Statics.h"

namespace engine {
namespace {

std::mutex onceMutex;
std::set<std::string, std::less<>> writtenOnce;
const StaticReset forgetWritten{[] {
    const std::lock_guard lock(onceMutex);
    writtenOnce.clear();
}};

}  // namespace

void Log::Write(LogLevel level, std::string_view text, std::string_view stack) {
    if (level == LogLevel::Information) return;
    std::fputs((std::string(text) + "\n" + std::string(stack)).c_str(), stderr);
}

void Log::Once(LogLevel level, std::string_view text) {
    {
        const std::lock_guard lock(onceMutex);
        if (writtenOnce.contains(text)) return;
        writtenOnce.emplace(text);
    }
    Write(level, text);
}

}  // namespace engine
