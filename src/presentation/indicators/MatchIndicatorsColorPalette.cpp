#include "presentation/indicators/MatchIndicatorsColorPalette.h"

#include "engine/base/Exception.h"
#include "engine/base/Format.h"

const MatchIndicatorsColorPalette& MatchIndicatorsColorPalette::Instance() {
    static constexpr MatchIndicatorsColorPalette palette;
    return palette;
}

engine::Color MatchIndicatorsColorPalette::GetColorForTiming(TimingState timing) const {
    switch (timing) {
        case TimingState::Early: return EarlyTimingColor;
        case TimingState::Good: return GoodTimingColor;
        case TimingState::Perfect:
        case TimingState::PerfectServeSwipe: return PerfectTimingColor;
        case TimingState::Late: return LateTimingColor;
        default: throw engine::Exception(engine::Format("Unsupported timing {0}", timing));
    }
}
