#pragma once

#include "tutorial/match/LessonStep.h"

namespace Tutorial::Match {

/// The coach tells that a swipe has its moment, and sets the task.
class ShotTimingIntroStep : public LessonStep {
public:
    static constexpr int PerfectSwipesInFirstLessons = 2, PerfectSwipesElsewhere = 3;

protected:
    engine::Routine Waiting() override;
    void OnClosing(bool isSkipped) override;
    void OnAfterStepClose(bool isSkipped) override;
};

}  // namespace Tutorial::Match
