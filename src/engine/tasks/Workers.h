#pragma once

#include <cstdint>
#include <functional>

namespace engine {

/// A few threads for work that would hold up a frame. Jobs leave scene and game state alone; see also RunOnWorker.
class Workers {
public:
    /// What the job throws is logged.
    static void Post(std::function<void()> job);

    /// Blocks until no job is waiting or running: for the end of a test and of the program.
    static void WaitUntilIdle();
};

/// One-shot timers on a thread of their own. They keep the machine's time: a manual engine clock does not drive them.
class Timer {
public:
    using Id = std::uint64_t;

    static Id After(std::int64_t milliseconds, std::function<void()> action);

    /// Nothing happens for a timer that has fired.
    static void Cancel(Id id);
};

}  // namespace engine
