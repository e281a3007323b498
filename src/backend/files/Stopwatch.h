#pragma once

#include <cmath>
#include <string>

#include "core/diagnostics/BackendLog.h"
#include "engine/scene/Clock.h"

namespace Networking {

/// The real time since it was created, by the engine's clock.
class Stopwatch {
public:
    float Seconds() const { return static_cast<float>(engine::Time().Real() - _start); }
    std::int64_t Milliseconds() const { return std::llround((engine::Time().Real() - _start) * 1000); }

    /// Reports to the telemetry how long this operation of the server took.
    void ReportLatency(std::string_view operation) const {
        BackendLog::Send(LogEvent::backendLatency, operation, std::to_string(Milliseconds()), Seconds());
    }

private:
    double _start = engine::Time().Real();
};

}  // namespace Networking
