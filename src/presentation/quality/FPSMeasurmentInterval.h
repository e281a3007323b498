#pragma once

#include <functional>
#include <string>

/// The mean frame rate over a stretch of real time. It is idle until it is started, and ends once for each start.
class FPSMeasurmentInterval {
public:
    using Handler = std::function<void(float meanFps)>;

    /// The mean of the single frames' rates, and the extremes that this mean has reached. They stay readable after a
    /// restart, until the next frame is measured.
    float FPS = 0, MinFPS = 0, MaxFPS = 0;
    /// The share of frames after which the mean rate was below the threshold.
    float LowPerformanceFramesPercent = 0;

    /// The measurement does not end by time, only by EndMeasurment.
    bool UseCustomDuration = false;
    bool IsSkipNextFrameMeasurment = false;

    void StartMeasurment(float seconds, Handler onEnd);
    void Measure(float frameSeconds, float lowPerformanceFps);
    void EndMeasurment();
    /// Back to idle, without telling the handler.
    void Reset();

    float CurrentDuration() const { return _intervalLength - _timer; }
    std::string GetLog() const;

private:
    void ResetMeasurment();

    float _intervalLength = 0, _timer = 0;
    int _framesCount = 0, _lowPerfomanceFramesCount = 0;
    float _FPSSum = 0;
    Handler _FPSMeasurmentCallback;
    bool _isResetMeasurment = false;
};
