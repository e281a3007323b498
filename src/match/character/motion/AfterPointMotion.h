#pragma once

#include <glm/glm.hpp>

#include "match/character/motion/AnimatedMotion.h"

class RandomGenerator;

/// The parts of the way back between two points: an emotion about how the point ended, then the turn and the walk.
class AfterPointMotion {
public:
    static constexpr float MIN_DISTANCE_TO_NET_FOR_AFTERSCORE_ANIMATION = 2;
    static constexpr float MIN_DISTANCE_TO_NET_FOR_AFTERSCORE_ANIMATION_FROM_FORWARD_SPRINT = 3.5f;
    static constexpr int BALL_SHOT_COUNT_FOR_WIN_ANIMATION = 3;
    static constexpr int TOTAL_SCORE_SUM_FOR_LOSE_ANIMATION = 17;

    /// How things stand for the character that walks.
    struct Situation {
        float BodyOrientation = 0;  // a tennis direction
        float DirectionToNet = 0;
        float DistanceToNet = 0;
        bool IsMale = true;
        float StaminaPercents = 1;

        PlayerCourtSides PointWinner = PlayerCourtSides::None;
        bool WasPointAnError = false;  // the loser's ball went out, into the net or into its own half
        bool WasNetShot = false;
        int BallHitCount = 0;

        bool IsMatchOver = false;
        bool IsMatchEndTransition = false;
        bool IsLeagueFarewell = false;  // the league's last fixture, played from one of its first three places
        int OtherSidePoints = 0;
        int TotalPoints = 0;

        MovementState OtherSideRelaxedState = MovementState::None;

        /// A developer's choice in place of the emotion.
        std::optional<MovementState> CustomEmotion;
    };

    /// The emotion is the only thing in the planning of motions that draws from the generator.
    static void AddAfterpointMotionParts(AnimatedMotion& motion, const Situation& situation, RandomGenerator& random);

private:
    AfterPointMotion(AnimatedMotion& motion, const Situation& situation, RandomGenerator& random)
        : _motion(motion), _situation(situation), _random(random) {}

    void AddAfterpointEmotionAnimation();
    AnimatedMotionPart ChooseEmotion();
    AnimatedMotionPart ChooseEmotionOfLostPoint();
    MovementState GetRandomRelaxedMovementState();
    void AddAfterpointMoveAnimation();

    bool HasWonPoint() const { return _situation.PointWinner == _motion.MotionParametrs.CourtSide; }

    AnimatedMotion& _motion;
    const Situation& _situation;
    RandomGenerator& _random;
};
