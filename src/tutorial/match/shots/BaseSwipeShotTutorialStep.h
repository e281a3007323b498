#pragma once

#include <array>
#include <memory>
#include <optional>

#include "match/referee/objectives/SwipeObjectives.h"
#include "match/referee/strike/ShotEventArgs.h"
#include "tutorial/match/LessonStep.h"
#include "ui/framework/blocking/FullScreenBlocker.h"

class Ball;
struct CourtTouchingEventArgs;

namespace Tutorial::Match {

/// The base of the lessons on one kind of return: lob, slice and the timing of a swipe. The coach feeds a ball, the
/// game slows down as the moment for the shot comes near, and then the hand shows the gesture.
class BaseSwipeShotTutorialStep : public LessonStep {
protected:
    void OnActivated() override;
    void OnDeactivated() override;
    void OnMatchEnded() override;
    /// Last in OnActivated; a lesson with a talk of its own puts it off.
    void BeginPractice();

    // What a lesson is made of.

    virtual std::string_view AnalyticsName() const = 0;
    /// None ends the lesson at once.
    virtual std::shared_ptr<MatchObjectives::BaseSwipeShotObjective> CreateAndAddObjectives() = 0;
    /// For each serve.
    virtual void SetInitialCharacterPositions(Character& player, Character& coach) = 0;
    virtual bool IsInputTypeSituated(const CourtTouchingEventArgs& touch) const = 0;
    /// In every step from the teaching moment on, unless the game stands then.
    virtual void DisplayTutorialPointer(const Ball& ball) = 0;

    /// On, the coach opens the rally with a plain stroke and plays every ball to one place.
    virtual void SetTutorialStepStateForCharacters(bool state);
    virtual void OnObjectiveUpdated(const MatchObjectives::ObjectiveEventArgs& update);
    virtual void OnObjectiveCompleted();
    virtual void OnNewServe();
    virtual void OnHitBall(const HitBallEventArgs& hit);
    virtual void OnBallMissed(const Ball& ball);
    virtual float CalcTimeScaleFactor(const Ball& ball) const;
    virtual void ApplyTimeScaling(float factor);
    virtual void ProceedToNextStep();

    void OnLessonStep() override;

    /// Both start a routine once; whatever comes second does nothing.
    void ResetServe(bool isBehindBlackScreen, float delay);
    void ExitStep(float delay);
    void ExitTutorial();

    const MatchObjectives::BaseSwipeShotObjective& Objective() const { return *_objective; }
    bool IsCompleted() const;

    /// On the coach's half, in turns.
    std::array<glm::vec3, 2> HitPoints{{{2.5f, 0, 5}, {-2.5f, 0, 5}}};
    std::size_t _pointIndex = 0;
    float DisplayPointerAtNormalizedTime = 0.95f;
    /// A player who stands at the net must strike before the ball has crossed it for long.
    float _metresBeyondNet = 0;

    /// One ball at a time: the player answers a single one, and the coach's return ends the rally.
    bool _useServeInterruption = true;

private:
    void FilterTouch(CourtTouchingEventArgs& touch) const;
    void OnHitPointSet(const SetHitPointEventArgs& aim);

    engine::Routine ResetServeRoutine(bool isBehindBlackScreen, float delay);
    engine::Routine ExitStepRoutine(float delay);
    engine::Routine ExitTutorialRoutine();

    std::shared_ptr<MatchObjectives::BaseSwipeShotObjective> _objective;
    std::optional<UI::FullScreenBlocker> _firstHitBlocker;  // until there is something to do
    engine::Handle _serveReset;
    int _hitCount = 0;  // the player's in this serve
    bool _lostPoint = false;
    bool _isExiting = false;
};

}  // namespace Tutorial::Match
