#pragma once

#include "engine/base/Exception.h"

/// Thrown if a function has no rule for a value of an enumeration.
class NotImplementedException : public engine::Exception {
public:
    explicit NotImplementedException(const std::string& message = "Not implemented") : Exception(message) {}
};
