#include "match/character/motion/AnimatedMotionStatistics.h"

#include "engine/base/Format.h"

std::string AnimatedMotionStatistics::GetStatistics() const {
    std::string text;
    for (int state = 0; state < MovementStateCount; ++state) {
        const std::int32_t count = _playedAnimationStatistics[state];
        if (count != 0) text += engine::Format("{0}: {1}\n", static_cast<MovementState>(state), count);
    }
    return text;
}

std::string AnimatedMotionStatistics::CombineMatchStatistics(const AnimatedMotionStatistics& bottom,
                                                             const AnimatedMotionStatistics& top) {
    std::string line;
    for (std::size_t i = 0; i < bottom._playedAnimationStatistics.size(); ++i) {
        line += engine::Format("{0},", bottom._playedAnimationStatistics[i] + top._playedAnimationStatistics[i]);
    }
    return line;
}
