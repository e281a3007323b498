#include "engine/base/Log.h"

#include <array>
#include <atomic>
#include <cstdio>
#include <filesystem>
#include <memory>
#include <mutex>
#include <set>

#include "engine/base/DateTime.h"
#include "engine/base/Event.h"
#include "engine/base/Format.h"
#include "engine/base/Statics.h"
#include "engine/base/Strings.h"
#include "engine/base/Utf8.h"
#include "engine/tasks/MainQueue.h"

namespace engine {
namespace {

constexpr std::array LevelNames = {"Information", "Warning", "Error", "Exception", "Assertion"};

/// A file that cannot be written is passed over in silence: there is nowhere left to say so.
class RotatingFile {
public:
    RotatingFile(std::string path, std::size_t maxBytes) : _path(std::move(path)), _maxBytes(maxBytes) { Open(); }

    void Append(std::string_view entry) {
        entry = Utf8::CutToBytes(entry, _maxBytes);
        if (_file && std::ftell(_file.get()) + entry.size() > _maxBytes) Rotate();
        if (!_file) return;

        std::fwrite(entry.data(), 1, entry.size(), _file.get());
        std::fflush(_file.get());  // the last lines before a crash matter most
    }

private:
    struct Close {
        void operator()(std::FILE* file) const { std::fclose(file); }
    };

    void Open() {
        std::error_code ignored;
        std::filesystem::create_directories(std::filesystem::path(_path).parent_path(), ignored);
        _file.reset(std::fopen(_path.c_str(), "ae"));
    }

    void Rotate() {
        std::rename(_path.c_str(), (_path + ".old").c_str());
        Open();
    }

    std::string _path;
    std::size_t _maxBytes;
    std::unique_ptr<std::FILE, Close> _file;
};

struct State {
    std::mutex Mutex;
    std::optional<RotatingFile> File;
    std::set<std::string, std::less<>> WrittenOnce;
    std::set<std::string, std::greater<>> Secrets;  // so a secret comes before those that it begins with

    std::array<std::atomic<bool>, LevelNames.size()> OmitsStack{};
    Event<std::string_view, std::string_view, LogLevel> Hooks;
};

/// Never destroyed: destructors of other statics and late threads still log.
State& TheState() {
    static State& state = *new State;
    return state;
}

const StaticReset startAfresh{[] {
    State& state = TheState();
    const std::lock_guard lock(state.Mutex);
    state.File.reset();
    state.WrittenOnce.clear();
    state.Secrets.clear();
    for (std::atomic<bool>& omits : state.OmitsStack) omits = false;
}};

thread_local bool isInsideHook = false;

void CallHooks(const std::string& text, const std::string& stack, LogLevel level) {
    isInsideHook = true;
    TheState().Hooks.Raise(text, stack, level);
    isInsideHook = false;
}

}  // namespace

void Log::Write(LogLevel level, std::string_view text, std::string_view stack) {
    std::string message = WithoutSecrets(text);
    std::string trace;
    if (HasStackTrace(level)) trace = stack.empty() ? CallStack().Text() : stack;

    State& state = TheState();
    {
        const std::lock_guard lock(state.Mutex);
        if (state.File) {
            state.File->Append(Format("{0:yyyy-MM-dd HH:mm:ss.fff} {1}: {2}\n{3}", DateTime::Now(),
                                      LevelNames[static_cast<int>(level)], message, trace));
        }
        if (level != LogLevel::Information) std::fputs((message + "\n").append(stack).c_str(), stderr);
    }

    if (isInsideHook || !state.Hooks.HasListeners()) return;
    MainQueue::BeginInvoke(
        [message = std::move(message), trace = std::move(trace), level] { CallHooks(message, trace, level); });
}

void Log::Once(LogLevel level, std::string_view text) {
    {
        State& state = TheState();
        const std::lock_guard lock(state.Mutex);
        if (state.WrittenOnce.contains(text)) return;
        state.WrittenOnce.emplace(text);
    }
    Write(level, text);
}

Connection Log::AddHook(Hook hook) {
    return TheState().Hooks.Connect(std::move(hook));
}

bool Log::HasStackTrace(LogLevel level) {
    return !TheState().OmitsStack[static_cast<int>(level)];
}

void Log::SetStackTrace(LogLevel level, bool on) {
    TheState().OmitsStack[static_cast<int>(level)] = !on;
}

void Log::OpenFile(std::string path, std::size_t maxBytes) {
    State& state = TheState();
    const std::lock_guard lock(state.Mutex);
    state.File.emplace(std::move(path), maxBytes);
}

void Log::Conceal(std::string_view secret) {
    // Blotting a letter or two out of every word would give the secret away.
    constexpr std::size_t ShortestSecret = 4;
    if (secret.size() < ShortestSecret) return;

    State& state = TheState();
    const std::lock_guard lock(state.Mutex);
    state.Secrets.emplace(secret);
}

std::string Log::WithoutSecrets(std::string_view text) {
    State& state = TheState();
    const std::lock_guard lock(state.Mutex);
    std::string blotted(text);
    for (const std::string& secret : state.Secrets) blotted = ReplaceAll(blotted, secret, "***");
    return blotted;
}

}  // namespace engine
