#pragma once

#include <optional>

#include "tutorial/match/LessonStep.h"
#include "tutorial/windows/ShotCirclePreview.h"

namespace Tutorial::Match {

/// The coach explains that a swipe has its best moment, and what the player is to do.
class ShotTimingIntroStep : public LessonStep {
public:
    static constexpr int PerfectSwipesInFirstLessons = 2, PerfectSwipesElsewhere = 3;

protected:
    engine::Routine Waiting() override;
    void OnDeactivated() override;
    void OnClosing(bool isSkipped) override;
    void OnAfterStepClose(bool isSkipped) override;

private:
    /// The one that the coach has just explained, as small as a stroke at the perfect moment makes it.
    std::optional<UI::Tutorial::ShotCirclePreview> _circle;
};

}  // namespace Tutorial::Match
