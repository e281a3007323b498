#pragma once

#include <glm/glm.hpp>

class Ball;
class Character;
struct AnimatedMotion;

/// Decides, step by step, whether a character can strike the ball now, and notices a ball that has slipped past.
/// It belongs to the character's match behaviour.
///
/// Within two metres of the racket only depth counts: the ball must be level with the racket or with the body. Bringing
/// the racket to the right place and height is the business of the return planner and of the swing.
class BallReach {
public:
    void Init(Character& character) { _character = &character; }

    /// The first thing in each of the behaviour's steps. It strikes a ball within reach, if a shot is commanded.
    void BallReturnUpdate();

    /// `isBehind`: it has passed both the racket and the body.
    bool IsPointInRacketOrCharacterBodyDepthBuffer(glm::vec3 position, bool& isBehind) const;

    /// A shot that is commanded just as the ball passes was too late, and no fault of the planner's.
    void OnShotPointSet(bool isFirstAim);
    bool IsAimedAfterPlannedHit() const { return _isAimedAfterPlannedHit; }
    /// An agent that takes over now may come too late for this ball, and is not blamed for it.
    void OnCommanderChanged() { _isFirstreturnConditionsComplete = false; }
    void OnNewBallOnItsWay() {
        _isFirstreturnConditionsComplete = true;
        _isAimedAfterPlannedHit = false;
    }

private:
    bool IsWatching(const Ball& ball) const;
    bool IsWithinReach(const Ball& ball, bool isLevel) const;
    bool IsBallCanBeReturnByHeight(const Ball& ball) const;
    bool IsIncoming(const Ball& ball) const;
    bool StrikeIfCommanded(Ball& ball);

    void DetectBallWithDepthBuffer(Ball& ball, bool isLevel, bool isBehind);
    bool ReportFailedPlans(const Ball& ball) const;
    bool CheckMotionForSuccessfuleAutoadjustmentError(const AnimatedMotion& motion, const Ball& ball) const;

    Character* _character = nullptr;
    bool _isFirstreturnConditionsComplete = true;  // the ball has not been within reach yet
    bool _isShotPointSetOnPreviousFrame = false;
    bool _isAimedAfterPlannedHit = false;
};
