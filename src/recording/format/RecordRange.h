#pragma once

#include <cstdint>

/// Steps of a recording, both ends included.
struct RecordRange {
    std::int32_t StartFrame, EndFrame;

    std::int32_t Length() const { return EndFrame - StartFrame; }
    bool Contains(std::int32_t frame) const { return StartFrame <= frame && frame <= EndFrame; }

    bool operator==(const RecordRange&) const = default;
};
