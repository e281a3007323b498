#pragma once

#include "engine/base/Exception.h"

/// A function was given a value of an enumeration that it has no rule for.
class NotImplementedException : public engine::Exception {
public:
    explicit NotImplementedException(const std::string& message = "Not implemented") : Exception(message) {}
};
