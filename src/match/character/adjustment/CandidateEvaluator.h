#pragma once

#include <glm/glm.hpp>
#include <optional>

#include "match/character/adjustment/AdjustmentCalculationArgs.h"
#include "match/character/adjustment/AdjustmentPoint.h"
#include "match/character/adjustment/Reachability.h"

class Character;

enum class AdjustmentHeightTypes { Low, Normal, High, Smash };

namespace AutoAdjustment {

/// Answers, for one point of the ball's flight, how the character would best meet the ball there: it proposes up to
/// three swings, from the finest to the most desperate, and keeps the first for which there is time.
class CandidateEvaluator {
public:
    static constexpr float SERVICE_LINE = 6.4f;
    static constexpr float MIN_HEIGHT_FOR_BALL_RETURN = 0.2f;
    static constexpr float MIN_HEIGHT_FOR_FAILSAVE_VOLLEY = 0.1f;
    static constexpr float LOW_TOPSPIN_MAX_HEIGHT = 0.5f;
    static constexpr float MAX_BALL_HEIGHT_FOR_GENERAL_SHOT = 1.7f;
    static constexpr float MAX_BALL_HEIGHT_FOR_VOLLEY_SHOT = 2;
    static constexpr float HIGH_BALL_RETURN_POINT_HEIGHT = 2.5f;
    static constexpr float MIN_DISTANCE_TO_NET_FROM_BALL_RETURN_POINT = 0.5f;
    static constexpr float MIN_DISTANCE_TO_NET_FROM_CHARACTER_ADJUSTMENT_POINT = 0.5f;
    static constexpr float GAME_AREA_SHIFT_FROM_SIDE = 0.5f;
    static constexpr float DISTANCE_FOR_WIDE_TOPSPINE_SHOT_BY_X = 3;
    static constexpr float LONG_ROOTMOTION_VOLLEY_TRESHOLD = 1.8f;

    /// The run stops short of its target and the fade eats some of the swing's way; this balances the two.
    static constexpr float SHOT_ANIMATION_ROOTMOTION_VECTOR_CORRECTION = 0.1f;

    /// It lives for one calculation, in which the character does not move.
    CandidateEvaluator(Character& character, const AdjustmentCalculationArgs& args);

    AdjustmentPoint CalcAdjustmentPoint(const flight::PositionInTime& meeting, AdjustmentSubType type) const;

    /// Tries the motion to a point, and gives it to the point.
    void CalcAnimationsForAdjustmentPoint(AdjustmentPoint& point) const;

    /// The side of the character on which the ball's line passes.
    ShotHandTypes Hand() const { return _hand; }

    float GetMaxSmashHeight(float smashSkillPerscents) const;

private:
    /// One meeting with the ball, whatever the swing.
    struct Contact {
        AdjustmentSubType Type;
        glm::vec3 Ball, Ground;
        float Time;
        float MoveDirection;
        bool IsBeforeBounce;
        AdjustmentHeightTypes Height;
        bool IsReachableByHeight;

        bool IsSmash() const { return Height == AdjustmentHeightTypes::High || Height == AdjustmentHeightTypes::Smash; }
        bool IsVolley() const { return IsBeforeBounce && !IsSmash(); }
    };

    /// Where a swing must start to bring the racket to the ball.
    struct Stance {
        glm::vec3 Position;
        float ShotDirection;
        bool IsSideOnly;
    };

    Contact Describe(const flight::PositionInTime& meeting, AdjustmentSubType type) const;

    AdjustmentShotTypes GetExtraPerfectShotType(const Contact& contact) const;
    AdjustmentShotTypes GetPerfectPointShotType(const Contact& contact) const;
    AdjustmentShotTypes GetDifficultShotType(const Contact& contact) const;
    bool CanUseSidemoveRootmotionVolley(const Contact& contact, AdjustmentShotTypes swing) const;

    bool IsAdjustmentPointMightBeReachableForShotType(const Contact& contact, AdjustmentShotTypes swing) const;
    bool IsPositionInGameArea(glm::vec3 position, glm::vec3 ball) const;
    Stance CorrectAutoAdjustmentPosition(const Contact& contact, AdjustmentShotTypes swing, bool maySkipStep) const;

    AdjustmentPoint CalcAdjustmentPointForShotTypeWithAnimationCalculation(const Contact& contact,
                                                                           AdjustmentShotTypes swing) const;
    AdjustmentPoint CalcAdjustmentPointForShotType(const Contact& contact, AdjustmentShotTypes swing,
                                                   std::shared_ptr<const AnimatedMotion> motion = nullptr) const;
    AdjustmentPoint GetUnreachableAdjustmentPoint(const Contact& contact) const;

    float DirectionTo(glm::vec3 target) const;

    Character& _character;
    const AdjustmentCalculationArgs& _args;
    const PlayerCourtSides _side;
    const ShotHandTypes _hand;
    const SpinType _spin;
    const float _highestReach;
    const Reachability _reachability;
};

}  // namespace AutoAdjustment
