#include "recording/format/RecordUtils.h"

#include "engine/math/Math.h"
#include "engine/scene/Clock.h"

std::int32_t RecordUtils::TimeToFrameCount(float seconds) {
    return engine::ToInt(seconds / engine::Clock::Step);
}

std::optional<std::int32_t> RecordUtils::ShiftOfFrame(std::int32_t frame, std::span<const RecordRange> rangesToKeep) {
    std::int32_t keptBefore = 0;
    for (const RecordRange& range : rangesToKeep) {
        if (range.Contains(frame)) return range.StartFrame - keptBefore;
        keptBefore += range.Length() + 1;
    }
    return std::nullopt;
}
