#pragma once

#include <sys/types.h>

#include <cstdint>
#include <string>

namespace Server {

class Box;

/// Starts a worker when agents' matches wait for one: this very program, on the same file, one at a time.
class WorkerLauncher {
public:
    static constexpr int SecondsBetweenLooks = 10;

    explicit WorkerLauncher(Box& box, std::string program = "/proc/self/exe")
        : _box(box), _program(std::move(program)) {}
    WorkerLauncher(const WorkerLauncher&) = delete;
    /// A worker that still runs ends with it. What it had borrowed is lent again later.
    ~WorkerLauncher();

    /// To be called every few seconds, at a moment when a short pause does not show.
    void Look();

    bool IsWorkerRunning() const { return _worker != 0; }

private:
    void Launch();

    Box& _box;
    std::string _program;
    pid_t _worker = 0;
    std::string _launchedFor;       // the fixture that had waited longest when the last worker started
    std::int64_t _pausedUntil = 0;  // by the server's clock
};

}  // namespace Server
