#pragma once

#include "tutorial/match/LessonStep.h"

namespace Tutorial::Match {

/// The coach explains that a swipe has its best moment, and what the player is to do.
class ShotTimingIntroStep : public LessonStep {
public:
    static constexpr int PerfectSwipesInFirstLessons = 2, PerfectSwipesElsewhere = 3;

protected:
    engine::Routine Waiting() override;
    void OnClosing(bool isSkipped) override;
    void OnAfterStepClose(bool isSkipped) override;
};

}  // namespace Tutorial::Match
