#pragma once

#include <array>
#include <cstdint>
#include <string>

#include "match/character/motion/MovementState.h"

/// How often one character has played each movement state in this match.
class AnimatedMotionStatistics {
public:
    /// By the state's number. The match log has 100 places, two more than there are states.
    using Counters = std::array<std::int32_t, 100>;

    void OnMatchStart() { _playedAnimationStatistics = {}; }
    void OnAnimationPlay(MovementState state) { ++_playedAnimationStatistics.at(static_cast<std::size_t>(state)); }

    const Counters& PlayedAnimationStatistics() const { return _playedAnimationStatistics; }

    /// A line for each state that was played.
    std::string GetStatistics() const;

    /// For the match log: the 100 sums, each followed by a comma.
    static std::string CombineMatchStatistics(const AnimatedMotionStatistics& bottom,
                                              const AnimatedMotionStatistics& top);

private:
    Counters _playedAnimationStatistics{};
};
