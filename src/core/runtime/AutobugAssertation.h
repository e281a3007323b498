#pragma once

#include <string_view>

#include "engine/base/Exception.h"

class AssertationException : public engine::Exception {
public:
    using Exception::Exception;
};

/// What must be true unless our own code is wrong. A failure sends a bug report and throws, so the code behind the
/// assertion does not run; the engine catches the exception and the game goes on. One that holds costs a comparison.
class AutobugAssertation {
public:
    static void IsTrue(bool condition, std::string_view message) {
        if (!condition) [[unlikely]]
            Fail(message);
    }

    static void IsFalse(bool condition, std::string_view message) { IsTrue(!condition, message); }

    /// For pointers, optionals, functions, and a Ref, which is none as soon as its object is destroyed.
    template <class Nullable> static void IsNotNull(const Nullable& value, std::string_view message) {
        IsTrue(static_cast<bool>(value), message);
    }

    /// For a message that is costly to make: `if (broken) Fail(Format(...))`.
    [[noreturn]] static void Fail(std::string_view message);
};
