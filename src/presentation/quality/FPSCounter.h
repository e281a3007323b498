#pragma once

#include "engine/scene/Component.h"
#include "presentation/quality/FPSMeasurmentInterval.h"

/// Measures the frame rate three times over: for the screen, for the checks that choose the quality, and for the
/// telemetry. It runs on real time. `Grid::GraphicsController->FPSCounter()`.
class FPSCounter : public engine::Component {
public:
    /// To be called whenever what is on the screen changes: reports the rate of what was there, if that was there for
    /// long enough. Without a graphics controller it does nothing.
    static void RestartAverageFPSMeasurment();

    /// The frame rate for the screen. It changes twice a second, and is 0 at first.
    float FPS() const { return _fps; }

    const FPSMeasurmentInterval& GeneralFPSMeasurment() const { return _general; }
    const FPSMeasurmentInterval& QualitySwitchingFPSMeasurment() const { return _qualitySwitching; }
    /// The measurement for the telemetry: of ten seconds in the club, of one point in a match.
    const FPSMeasurmentInterval& AverageFPSMeasurment() const { return _average; }

    /// Starts a measurement for choosing the quality, in place of one that is running.
    void StartQualityFPSMeasurment(float seconds, FPSMeasurmentInterval::Handler onEnd);

    void OnGameLoaded();
    void OnMatchStart() { StartAverage(/*isInMatch*/ true); }
    void OnNewServe() { _average.EndMeasurment(); }
    void OnMatchEnd() { StartAverage(/*isInMatch*/ false); }

protected:
    void OnStart() override { OnViewChanged(); }
    void OnApplicationPause(bool isPaused) override;

private:
    void OnFrame() override;
    void OnViewChanged();
    void StartGeneral();
    void StartAverage(bool isInMatch);
    void SendPerformanceInfoToBackend() const;

    float _fps = 0;
    FPSMeasurmentInterval _general, _qualitySwitching, _average;
};
