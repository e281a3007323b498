#pragma once

#include "tutorial/match/shots/BaseSwipeShotTutorialStep.h"

namespace Tutorial::Match {

/// The player learns to slice. The coach does not return the slice, but sends the next ball.
class SliceShotStep : public BaseSwipeShotTutorialStep {
public:
    static constexpr int SlicesToLearn = 3;

protected:
    void OnActivated() override;

    std::string_view AnalyticsName() const override { return "SwipeSliceStep"; }
    std::shared_ptr<MatchObjectives::BaseSwipeShotObjective> CreateAndAddObjectives() override;
    void SetInitialCharacterPositions(Character& player, Character& coach) override;
    bool IsInputTypeSituated(const CourtTouchingEventArgs& touch) const override;
    void DisplayTutorialPointer(const Ball& ball) override;

    void OnObjectiveUpdated(const MatchObjectives::ObjectiveEventArgs& update) override;

private:
    static void ShowSlice(glm::vec3 from, glm::vec3 ballPosition);
    engine::Routine NextSlice();

    engine::Handle _nextSlice;
};

}  // namespace Tutorial::Match
