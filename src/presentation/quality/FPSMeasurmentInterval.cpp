#include "presentation/quality/FPSMeasurmentInterval.h"

#include <algorithm>
#include <limits>
#include <utility>

#include "engine/base/Format.h"

void FPSMeasurmentInterval::StartMeasurment(float seconds, Handler onEnd) {
    Reset();
    _intervalLength = _timer = seconds;
    _FPSMeasurmentCallback = std::move(onEnd);
}

void FPSMeasurmentInterval::Measure(float frameSeconds, float lowPerformanceFps) {
    if (std::exchange(IsSkipNextFrameMeasurment, false)) return;
    if (std::exchange(_isResetMeasurment, false)) ResetMeasurment();
    if (_timer <= 0 && !UseCustomDuration) return;
    if (frameSeconds <= 0) return;  // its rate would be infinite

    ++_framesCount;
    _timer -= frameSeconds;
    _FPSSum += 1 / frameSeconds;
    FPS = _FPSSum / static_cast<float>(_framesCount);
    if (FPS < lowPerformanceFps) ++_lowPerfomanceFramesCount;

    MinFPS = std::min(FPS, MinFPS);
    MaxFPS = std::max(FPS, MaxFPS);
    LowPerformanceFramesPercent =
        100 * static_cast<float>(_lowPerfomanceFramesCount) / static_cast<float>(_framesCount);
    if (_timer <= 0 && !UseCustomDuration) EndMeasurment();
}

void FPSMeasurmentInterval::EndMeasurment() {
    if (const Handler onEnd = std::exchange(_FPSMeasurmentCallback, nullptr)) onEnd(FPS);
}

void FPSMeasurmentInterval::Reset() {
    _FPSMeasurmentCallback = nullptr;
    _isResetMeasurment = true;
    _timer = _FPSSum = 0;
    _framesCount = _lowPerfomanceFramesCount = 0;
}

void FPSMeasurmentInterval::ResetMeasurment() {
    FPS = MaxFPS = LowPerformanceFramesPercent = 0;
    MinFPS = std::numeric_limits<float>::infinity();
}

std::string FPSMeasurmentInterval::GetLog() const {
    return engine::Format(
        "Interval: {0}\nDuration: {1}\nFPS: {2}\nMin FPS: {3}\nMax FPS: {4}\nLow Performance Frames: {5}%",
        _intervalLength, CurrentDuration(), FPS, MinFPS, MaxFPS, LowPerformanceFramesPercent);
}
