#pragma once

#include <mutex>
#include <string>
#include <vector>

#include "engine/base/Event.h"

/// Hears every bug report and every logged error of a scripted run, and knows which of them were announced.
class FaultWatch {
public:
    /// For each new engine.
    void Listen();

    /// A fault whose text holds these words is expected from now on.
    void Allow(std::string words) { _allowed.push_back({std::move(words)}); }

    /// A ScriptFailure for the first fault since the last call that is not allowed.
    void RequireNoFault();
    /// A ScriptFailure for what was allowed and has not happened.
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
