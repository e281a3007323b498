#pragma once

#include <mutex>
#include <string>
#include <vector>

#include "engine/base/Event.h"

/// Collects every bug report and every logged error of a scripted run, and knows which of them the script expects.
class FaultWatch {
public:
    /// Must be called for each new engine.
    void Listen();

    /// From now on, a fault whose text contains these words is expected.
    void Allow(std::string words) { _allowed.push_back({std::move(words)}); }

    /// Throws a ScriptFailure for the first unexpected fault since the last call.
    void RequireNoFault();
    /// Throws a ScriptFailure for an expected fault that has not occurred.
    void RequireAllowedFaults() const;

private:
    struct Allowance {
        std::string Words;
        bool WasSeen = false;
    };

    void Add(std::string_view fault);

    std::vector<Allowance> _allowed;
    std::mutex _mutex;  // workers log too
    std::vector<std::string> _faults;
    engine::Connections _subscriptions;
};
