#pragma once

#include <time.h>

#include <algorithm>
#include <utility>

/// How many milliseconds the processors work between two pictures: the mean, and the most. Other programs hardly
/// influence it.
class WorkLog {
public:
    /// `clock` is that of the process or of this thread.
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
