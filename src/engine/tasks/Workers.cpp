#include "engine/tasks/Workers.h"

#include <algorithm>
#include <chrono>
#include <condition_variable>
#include <deque>
#include <map>
#include <mutex>
#include <thread>
#include <utility>
#include <vector>

#include "engine/base/Exception.h"
#include "engine/base/Statics.h"

namespace engine {
namespace {

using Job = std::function<void()>;

/// Runs the job, and the destructors of what it holds, without the lock: either may post again.
void RunUnlocked(Job job, std::unique_lock<std::mutex>& lock) {
    lock.unlock();
    Guarded(job);
    job = nullptr;
    lock.lock();
}

class Pool {
public:
    void Post(Job job) {
        const std::lock_guard lock(_mutex);
        _jobs.push_back(std::move(job));
        if (++_unfinished > _threads.size() && _threads.size() < MaxThreads)
            _threads.emplace_back([this](std::stop_token stop) { Work(stop); });
        _changed.notify_all();
    }

    void WaitUntilIdle() {
        std::unique_lock lock(_mutex);
        _changed.wait(lock, [this] { return _unfinished == 0; });
    }

    ~Pool() { WaitUntilIdle(); }

private:
    static constexpr std::size_t MaxThreads = 3;

    void Work(std::stop_token stop) {
        std::unique_lock lock(_mutex);
        while (_changed.wait(lock, stop, [this] { return !_jobs.empty(); })) {
            Job job = std::move(_jobs.front());
            _jobs.pop_front();
            RunUnlocked(std::move(job), lock);
            if (--_unfinished == 0) _changed.notify_all();
        }
    }

    std::mutex _mutex;
    std::condition_variable_any _changed;
    std::deque<Job> _jobs;
    std::size_t _unfinished = 0;
    std::vector<std::jthread> _threads;  // last, so that they end before what they use
};

class Schedule {
public:
    Timer::Id Add(std::chrono::milliseconds delay, Job action) {
        const std::lock_guard lock(_mutex);
        if (!_thread.joinable()) _thread = std::jthread([this](std::stop_token stop) { Run(stop); });
        _due.emplace(std::chrono::steady_clock::now() + delay, Entry{++_lastId, std::move(action)});
        _changed.notify_all();
        return _lastId;
    }

    void Cancel(Timer::Id id) {
        Entries::node_type cancelled;  // it dies after the lock is released
        const std::lock_guard lock(_mutex);
        const auto found = std::ranges::find(_due, id, [](const auto& due) { return due.second.Id; });
        if (found != _due.end()) cancelled = _due.extract(found);
    }

    void CancelAll() {
        Entries cancelled;
        const std::lock_guard lock(_mutex);
        cancelled.swap(_due);
    }

private:
    struct Entry {
        Timer::Id Id;
        Job Action;
    };
    using Entries = std::multimap<std::chrono::steady_clock::time_point, Entry>;

    void Run(std::stop_token stop) {
        std::unique_lock lock(_mutex);
        while (_changed.wait(lock, stop, [this] { return !_due.empty(); }) && !stop.stop_requested()) {
            const auto next = _due.begin()->first;
            if (next <= std::chrono::steady_clock::now()) {
                RunUnlocked(std::move(_due.extract(_due.begin()).mapped().Action), lock);
            } else {
                _changed.wait_until(lock, stop, next, [this, known = _lastId] { return _lastId != known; });
            }
        }
    }

    std::mutex _mutex;
    std::condition_variable_any _changed;
    Entries _due;
    Timer::Id _lastId = 0;
    std::jthread _thread;
};

Schedule& TheSchedule() {
    static Schedule schedule;
    return schedule;
}

Pool& ThePool() {
    TheSchedule();  // made first, it outlives the jobs that may still set a timer
    static Pool pool;
    return pool;
}

const StaticReset cancelTimers{[] { TheSchedule().CancelAll(); }};

}  // namespace

void Workers::Post(std::function<void()> job) {
    ThePool().Post(std::move(job));
}

void Workers::WaitUntilIdle() {
    ThePool().WaitUntilIdle();
}

Timer::Id Timer::After(std::int64_t milliseconds, std::function<void()> action) {
    constexpr std::int64_t Century = 100LL * 365 * 24 * 3'600'000;  // much more overflows the clock's nanoseconds
    return TheSchedule().Add(std::chrono::milliseconds(std::clamp<std::int64_t>(milliseconds, 0, Century)),
                             std::move(action));
}

void Timer::Cancel(Id id) {
    TheSchedule().Cancel(id);
}

}  // namespace engine
