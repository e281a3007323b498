#include "presentation/quality/QualityFPSMeasurment.h"

#include "engine/base/Format.h"

namespace Performance {

void QualityFPSMeasurment::UpdateMeasurment(float fps, QualityLevel level) {
    if (++MeasurmentsCount == 1) {
        StartFPS = fps;
        StartQualityLevel = level;
        return;
    }
    FinalFPS = fps;
    FinalQualityLevel = level;
    if (MeasurmentsCount == 2) {
        SecondFPS = fps;
        SecondQualityLevel = level;
    }
}

void QualityFPSMeasurment::RevertLastRaise() {
    FinalFPS = MeasurmentsCount == 3 ? SecondFPS : StartFPS;
    FinalQualityLevel = MeasurmentsCount == 3 ? SecondQualityLevel : StartQualityLevel;
}

std::string QualityFPSMeasurment::GetLog() const {
    return engine::Format("Start Level: {0} Start FPS: {1}, Final Level:{2} Final FPS:{3}, Measurment: {4}",
                          StartQualityLevel, StartFPS, FinalQualityLevel, FinalFPS, MeasurmentsCount);
}

}  // namespace Performance
