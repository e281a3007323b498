#pragma once

#include <string_view>

#include "engine/base/Exception.h"

class AssertationException : public engine::Exception {
public:
    using Exception::Exception;
};

/// Checks what must be true unless our own code is wrong. If it is not, this sends a bug report and throws, so the code
/// after the assertion does not run. The engine catches the exception, and the game goes on.
class AutobugAssertation {
public:
    static void IsTrue(bool condition, std::string_view message) {
        if (!condition) [[unlikely]]
            Fail(message);
    }

    static void IsFalse(bool condition, std::string_view message) { IsTrue(!condition, message); }

    /// For pointers, optionals, functions, and for a Ref, which becomes none when its object is destroyed.
    template <class Nullable> static void IsNotNull(const Nullable& value, std::string_view message) {
        IsTrue(static_cast<bool>(value), message);
    }

    /// For a message that takes time to make: `if (broken) Fail(Format(...))`.
    [[noreturn]] static void Fail(std::string_view message);
};
