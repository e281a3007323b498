#pragma once

#include "engine/base/Exception.h"
#include "engine/base/Format.h"

/// The scripted player could not do what the script says, or the program has reported a fault. It ends the run.
class ScriptFailure : public engine::Exception {
public:
    template <class... Values>
    explicit ScriptFailure(std::string_view format, const Values&... values)
        : Exception(engine::Format(format, values...)) {}
};
