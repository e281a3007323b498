#pragma once

#include <memory>

#include "match/referee/JudgeEventArgs.h"
#include "match/referee/objectives/PlacementObjectives.h"
#include "match/referee/strike/ServeGame.h"
#include "match/referee/strike/ShotEventArgs.h"
#include "tutorial/match/LessonStep.h"

struct CourtTouchingEventArgs;

namespace Tutorial::Match {

/// The player serves until three serves were good. After each serve the coach returns the ball, and the next serve
/// comes from the other half. Then the match ends, or starts again as a real training.
class ServePracticeStep : public LessonStep {
protected:
    void OnActivated() override;
    void OnDeactivated() override;

    /// Called when a new serve begins: shows how to toss the ball.
    virtual void ShowToss() = 0;
    /// Called in every step of the toss: shows how to strike it.
    virtual void ShowServe(const ServeGame::MiniGameUpdateEventArgs& toss) = 0;
    virtual bool IsRefused(const CourtTouchingEventArgs& touch) const;

    const MatchObjectives::MatchObjective& Objective() const { return *_objective; }

private:
    void OnServeGameUpdated(const ServeGame::MiniGameUpdateEventArgs& update);
    void FilterTouch(CourtTouchingEventArgs& touch) const;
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
    bool _isCourtTouchEnabled = true;  // whether gestures on the far half are accepted
    bool _isMovementEnabled = false;   // whether all gestures are accepted
    bool _isMissShown = false;
    bool _isComplete = false;
    engine::Handle _transition;
};

}  // namespace Tutorial::Match
