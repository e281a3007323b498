#pragma once

#include <string>

#include "engine/base/Exception.h"

namespace engine {

/// A caller passed something that the function has no meaning for.
class ArgumentException : public Exception {
public:
    ArgumentException(std::string parameter, const std::string& message)
        : Exception(message), Parameter(std::move(parameter)) {}

    std::string Parameter;
};

}  // namespace engine
