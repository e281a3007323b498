#pragma once

#include <sys/types.h>

#include <cstdint>
#include <string>

namespace Server {

class Box;

/// Starts a worker when agents' matches wait for one. The worker is this same program with the same file; only one runs
/// at a time.
class WorkerLauncher {
public:
    static constexpr int SecondsBetweenLooks = 10;

    explicit WorkerLauncher(Box& box, std::string program = "/proc/self/exe")
        : _box(box), _program(std::move(program)) {}
    WorkerLauncher(const WorkerLauncher&) = delete;
    /// Ends a worker that is still running. The matches that it had taken are given to another one later.
    ~WorkerLauncher();

    /// Must be called every few seconds, at a moment when a short pause is not noticed.
    void Look();

    bool IsWorkerRunning() const { return _worker != 0; }

private:
    void Launch();

    Box& _box;
    std::string _program;
    pid_t _worker = 0;
    // In time of the server's clock.
    std::int64_t _loanBeforeLaunch = 0;  // when the last loan ended, before the last worker was started
    std::int64_t _pausedUntil = 0;
};

}  // namespace Server
