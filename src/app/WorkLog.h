#pragma once

#include <time.h>

#include <algorithm>
#include <utility>

/// What the processors do from picture to picture, in milliseconds: how much in all, and the most at once. Other
/// programs hardly change it.
class WorkLog {
public:
    /// Of the process or of this thread.
    explicit WorkLog(clockid_t clock) : _clock(clock) {}

    void Add() {
        const double now = Now();
        if (_first < 0) _first = _last = now;
        _most = std::max(_most, now - std::exchange(_last, now));
    }

    double Mean(int frames) const { return (_last - _first) / frames; }
    double Most() const { return _most; }

private:
    double Now() const {
        timespec time{};
        clock_gettime(_clock, &time);
        return static_cast<double>(time.tv_sec) * 1e3 + static_cast<double>(time.tv_nsec) / 1e6;
    }

    clockid_t _clock;
    double _first = -1, _last = 0, _most = 0;
};
