#pragma once

#include <array>
#include <stdexcept>
#include <string>

namespace engine {

/// Where the program stood when this was made. Taking it is cheap; names are looked up only by Text.
class CallStack {
public:
    CallStack();

    /// One call a line, the innermost first.
    std::string Text() const;

private:
    std::array<void*, 32> _calls{};
    int _depth = 0;
};

/// The base of our own exceptions. It takes its call stack when it is made: where it is caught, the stack is gone.
class Exception : public std::runtime_error {
public:
    explicit Exception(const std::string& message) : std::runtime_error(message) {}

    const CallStack& Stack() const { return _stack; }

private:
    CallStack _stack;
};

/// The name of the exception's class as it is written in the code.
std::string TypeName(const std::exception& exception);

/// Logs the exception that is being handled, with its stack. Only for use inside a catch block.
void LogCurrentException() noexcept;

/// The border between engine and game: runs `call`, logs whatever it throws, and tells whether it went well.
template <class F> bool Guarded(F&& call) noexcept {
    try {
        call();
        return true;
    } catch (...) {
        LogCurrentException();
        return false;
    }
}

}  // namespace engine
