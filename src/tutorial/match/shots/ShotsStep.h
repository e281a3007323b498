#pragma once

#include <glm/vec3.hpp>
#include <memory>

#include "match/referee/objectives/PlacementObjectives.h"
#include "match/referee/strike/ShotEventArgs.h"
#include "presentation/indicators/ShotCircleUI.h"
#include "tutorial/match/LessonStep.h"

class Ball;
struct AutoAdjustmentEventArgs;
struct CourtTouchingEventArgs;
namespace UI::Match {
class SwipeTimingView;
}

namespace Tutorial::Match {

/// The first exercise: the player returns the coach's balls into a marked area. As the coach's challenge, the target
/// practice, it has more targets and ends the match.
class ShotsStep : public LessonStep {
public:
    static constexpr int ShotsToLearn = 3, ShotsInChallenge = 5;

protected:
    void OnActivated() override;
    void OnDeactivated() override;

private:
    struct TargetInfo {
        glm::vec3 TargetPoint;          // the centre of the area
        glm::vec3 SwipeEnd;             // where the hand's swipe ends
        glm::vec3 OpponentTargetPoint;  // where the coach returns the ball to in the challenge
    };
    static const TargetInfo Targets[ShotsInChallenge];

    static bool IsTargetPracticeChallenge();
    bool IsCompleted() const;

    void OnLessonStep() override;
    void OnNewServe();
    void OnCharacterAutoAdjustment(const AutoAdjustmentEventArgs& plan);
    void OnHitPointSet(const SetHitPointEventArgs& aim);
    void OnHitBall(const HitBallEventArgs& hit);
    void OnPlayerHit(const HitBallEventArgs& hit);
    void OnBallMissed(const Ball& ball);
    void OnGoalScored();
    void FilterTouch(CourtTouchingEventArgs& touch) const;
    void OnObjectiveUpdate(const MatchObjectives::ObjectiveEventArgs& update);
    void OnObjectiveCompleted(const MatchObjectives::ObjectiveEventArgs& completed);

    TargetInfo CurrentTarget() const;
    Area& CalcTargetArea() const;
    void DisplayPointer() const;
    void ShowStroke(const Ball& ball) const;
    static std::string MissText();

    void Explain(const std::string& text, ShotCircleGizmoTypes circle);
    void TryDisplayShotCircleMessageWindow();
    void OnShotCircleMessageWindowClosed();
    void ProceedToNextStep();
    engine::Routine ExitChallenge();

    std::shared_ptr<MatchObjectives::ShotToTargetAreaObjective> _objective;
    engine::Ref<UIWindow> _explanation;
    engine::Ref<UI::Match::SwipeTimingView> _swipeTimingView;
    engine::Handle _exit;

    int _hitCount = 0;  // strikes of both players
    int _pointIndex = 0;
    bool _isMirrorTargetPos = false;
    bool _lostPoint = false;
    bool _isLobShotExplained = false, _isCommonShotExplained = false;
};

}  // namespace Tutorial::Match
