#pragma once

#include <optional>

#include "core/types/MatchTypes.h"

namespace Data {

/// When the player completed each of the coach's challenges, in Unix milliseconds.
struct ChallengesData {
    static constexpr std::int64_t NotCompleted = -1;

    std::optional<std::int64_t> Lob;
    std::optional<std::int64_t> Tap;
    std::optional<std::int64_t> Slice;
    std::optional<std::int64_t> Swipe;
    std::optional<std::int64_t> Timing;
    std::optional<std::int64_t> TargetPractice;

    /// When a challenge was completed. These two throw for a type that is no challenge.
    std::int64_t operator[](TutorialType type) const;
    void Set(TutorialType type, std::int64_t time);

    /// `Swipe` and `TargetPractice` do not count.
    bool IsAnyCompleted() const { return Lob || Tap || Slice || Timing; }

    template <class V> static void Fields(V& v) {
        v("Lob", &ChallengesData::Lob);
        v("Tap", &ChallengesData::Tap);
        v("Slice", &ChallengesData::Slice);
        v("Swipe", &ChallengesData::Swipe);
        v("Timing", &ChallengesData::Timing);
        v("TargetPractice", &ChallengesData::TargetPractice);
    }
};

}  // namespace Data
