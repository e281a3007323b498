#pragma once

#include <string>

#include "engine/base/Enum.h"

namespace Performance {

/// The engine's levels, with the names under which they are stored.
enum class QualityLevel { Low = 0, Medium = 2, High = 3 };
ENUM_NAMES(QualityLevel, Low, Medium, High)

enum class QualitySwitchType { Undefined, None, ToHigherValue, ToLowerValue, ToTableValue };
ENUM_NAMES(QualitySwitchType, Undefined, None, ToHigherValue, ToLowerValue, ToTableValue)

/// One check of the frame rate, of up to three measurements. Those that changed the level are kept in a table, so that
/// a later check which begins alike can go straight to where this one ended.
struct QualityFPSMeasurment {
    int MeasurmentsCount = 0;
    QualitySwitchType LastQualitySwitch = QualitySwitchType::Undefined;
    QualityLevel StartQualityLevel = QualityLevel::Low;
    float StartFPS = 0;
    QualityLevel FinalQualityLevel = QualityLevel::Low;
    float FinalFPS = 0;
    QualityLevel SecondQualityLevel = QualityLevel::Low;
    float SecondFPS = 0;

    float LastFPS() const { return MeasurmentsCount > 1 ? FinalFPS : StartFPS; }

    void UpdateMeasurment(float fps, QualityLevel level);

    /// Makes the measurement before the last one the result.
    void RevertLastRaise();

    std::string GetLog() const;

    template <class V> static void Fields(V& v) {
        v("MeasurmentsCount", &QualityFPSMeasurment::MeasurmentsCount);
        v("LastQualitySwitch", &QualityFPSMeasurment::LastQualitySwitch);
        v("StartQualityLevel", &QualityFPSMeasurment::StartQualityLevel);
        v("StartFPS", &QualityFPSMeasurment::StartFPS);
        v("FinalQualityLevel", &QualityFPSMeasurment::FinalQualityLevel);
        v("FinalFPS", &QualityFPSMeasurment::FinalFPS);
        v("SecondQualityLevel", &QualityFPSMeasurment::SecondQualityLevel);
        v("SecondFPS", &QualityFPSMeasurment::SecondFPS);
    }
};

}  // namespace Performance
