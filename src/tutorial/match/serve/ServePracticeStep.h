#pragma once

#include <memory>

#include "match/referee/JudgeEventArgs.h"
#include "match/referee/objectives/PlacementObjectives.h"
#include "match/referee/strike/ServeGame.h"
#include "match/referee/strike/ShotEventArgs.h"
#include "tutorial/match/LessonStep.h"

struct CourtTouchingEventArgs;

namespace Tutorial::Match {

/// The player serves until three serves were good; after each the coach returns the ball, and the next serve comes from
/// the other half. Then the match ends, or begins in earnest as a training.
class ServePracticeStep : public LessonStep {
protected:
    void OnActivated() override;
    void OnDeactivated() override;

    /// A new serve waits for the toss.
    virtual void ShowToss() = 0;
    /// In every step of the toss.
    virtual void ShowServe(const ServeGame::MiniGameUpdateEventArgs& toss) = 0;
    virtual bool IsRefused(const CourtTouchingEventArgs& touch) const;

    const MatchObjectives::MatchObjective& Objective() const { return *_objective; }

private:
    void OnServeGameUpdated(const ServeGame::MiniGameUpdateEventArgs& update);
    void FilterTouch(CourtTouchingEventArgs& touch);
    void OnHitPointSet(const SetHitPointEventArgs& aim);
    void OnBallHit(const HitBallEventArgs& hit);
    void OnBallOnGround(glm::vec3 bounce);
    void OnObjectiveUpdated(const MatchObjectives::ObjectiveEventArgs& update);
    void OnObjectiveCompleted(const MatchObjectives::ObjectiveEventArgs& completed);

    void ShowMissMessage();
    void CompleteTutorialMatch();
    engine::Routine ResetServe();
    engine::Routine EndTraining();
    engine::Routine ResetMatch();

    std::shared_ptr<MatchObjectives::PerformServeObjective> _objective;
    bool _isCourtTouchEnabled = true;  // gestures on the far half
    bool _isMovementEnabled = false;   // all gestures
    bool _isMissShown = false;
    bool _isComplete = false;
    engine::Handle _transition;
};

}  // namespace Tutorial::Match
