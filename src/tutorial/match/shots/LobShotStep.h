#pragma once

#include "tutorial/match/shots/BaseSwipeShotTutorialStep.h"

struct AutoAdjustmentEventArgs;

namespace Tutorial::Match {

/// The coach comes to the net, and the player learns to play the ball over them.
class LobShotStep : public BaseSwipeShotTutorialStep {
public:
    static constexpr int LobsToLearn = 2, LobsInChallenge = 3;

protected:
    void OnActivated() override;

    std::string_view AnalyticsName() const override { return "SwipeLobStep"; }
    std::shared_ptr<MatchObjectives::BaseSwipeShotObjective> CreateAndAddObjectives() override;
    void SetInitialCharacterPositions(Character& player, Character& coach) override;
    void SetTutorialStepStateForCharacters(bool state) override;
    bool IsInputTypeSituated(const CourtTouchingEventArgs& touch) const override;
    void DisplayTutorialPointer(const Ball& ball) override;

    void OnLessonStep() override;
    void OnNewServe() override;
    void OnHitBall(const HitBallEventArgs& hit) override;
    void OnObjectiveUpdated(const MatchObjectives::ObjectiveEventArgs& update) override;
    void OnObjectiveCompleted() override;
    void ProceedToNextStep() override;

private:
    static bool IsChallenge();
    static std::string GetMessageText();

    engine::Routine Prepare();
    void OnCharacterAutoAdjustment(const AutoAdjustmentEventArgs& plan);
    void DisplayPointerNoPause(glm::vec3 swipeStart);
    static void ShowLob(glm::vec3 swipeStart, glm::vec3 target);

    bool _isReady = false;
    bool _shouldDisplayPointer = false;
};

}  // namespace Tutorial::Match
