#pragma once

#include "tutorial/match/shots/BaseSwipeShotTutorialStep.h"

namespace UI::Match {
class SwipeTimingView;
}

namespace Tutorial::Match {

/// The player plays whole rallies, and is told after every strike how well the swipe was timed. The game slows down for
/// each strike, but is never paused.
class ShotTimingStep : public BaseSwipeShotTutorialStep {
protected:
    void OnActivated() override;
    void OnDeactivated() override;

    std::string_view AnalyticsName() const override { return "SwipeTimingStep"; }
    std::shared_ptr<MatchObjectives::BaseSwipeShotObjective> CreateAndAddObjectives() override;
    /// Does nothing: the characters stay where the rally has left them.
    void SetInitialCharacterPositions(Character&, Character&) override {}
    void SetTutorialStepStateForCharacters(bool state) override;
    bool IsInputTypeSituated(const CourtTouchingEventArgs& touch) const override;
    void DisplayTutorialPointer(const Ball& ball) override;

    void OnHitBall(const HitBallEventArgs& hit) override;
    void OnBallMissed(const Ball& ball) override;
    void OnObjectiveCompleted() override;
    float CalcTimeScaleFactor(const Ball& ball) const override;
    void ApplyTimeScaling(float factor) override;
    void ProceedToNextStep() override;

private:
    /// Whether the lesson is played alone, as the coach's challenge.
    static bool IsStepChallangeMode();
    static void ShowTimedSwipe(glm::vec3 ballPosition, glm::vec3 target);
    static void DisplayBottomHintTextForSwipetiming(TimingState timing);

    engine::Ref<UI::Match::SwipeTimingView> _swipeTimingView;
    bool _isDisplayingTutorialPointer = false;  // whether the hand has been shown for the ball that is coming
};

}  // namespace Tutorial::Match
