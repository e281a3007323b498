#include "match/character/motion/AfterPointMotion.h"

#include <algorithm>
#include <array>

#include "core/types/GameplayExtentions.h"
#include "core/util/RandomGenerator.h"
#include "match/character/animation/AnimationUtils.h"

namespace {

using enum MovementState;
using Part = AnimatedMotionPart;

constexpr float WalkFade = 0.4f;
constexpr float ShortWalk = 1.5f;

/// The winner of a point who was still sprinting runs out.
Part RunOut(float seconds) {
    return {.MovementState = Disapointment,
            .TargetDuration = seconds,
            .TransitionDuration = 0.3f,
            .UsePreviousMotionDirection = true};
}

Part TurnOnSpot() {
    return {.MovementState = FreeRelaxedTurn, .IsOneShot = true, .TransitionDuration = WalkFade};
}

bool HasReactedAlready(MovementState state) {
    return state == LoseShotForehand || state == LoseShotBackhand || state == MissServeForehand ||
           state == MissServeBackhand;
}

bool IsCelebration(const Part& part) {
    const MovementState state = part.MovementState;
    return state == WinMatch || state == WinMatchHandWaving || state == WinShotBackhand || state == WinShotForehand;
}

}  // namespace

void AfterPointMotion::AddAfterpointMotionParts(AnimatedMotion& motion, const Situation& situation,
                                                RandomGenerator& random) {
    motion.MotionParametrs.MotionStartBodyOrientation = situation.BodyOrientation;
    motion.MotionParametrs.IsMotionWithCorrectedDirection = true;
    motion.AngleBlender.reset();

    AfterPointMotion afterPoint(motion, situation, random);
    afterPoint.AddAfterpointEmotionAnimation();
    afterPoint.AddAfterpointMoveAnimation();
}

void AfterPointMotion::AddAfterpointEmotionAnimation() {
    const MotionCategories& categories = _motion.Categories();
    const MovementState previous = categories.PreviousMovementState;
    const float direction = categories.PreviousDirection;
    const float distanceToNet = _situation.DistanceToNet;

    const bool ranForwards = direction < 0.2f || direction > 0.8f;
    const bool isRushingNet = previous == Sprint && ranForwards && categories.PreviousSpeed > 6 &&
                              distanceToNet < MIN_DISTANCE_TO_NET_FOR_AFTERSCORE_ANIMATION_FROM_FORWARD_SPRINT;
    const bool isTooCloseToNet = distanceToNet < MIN_DISTANCE_TO_NET_FOR_AFTERSCORE_ANIMATION || isRushingNet;

    if (previous == Sprint && HasWonPoint()) {
        if (direction > 0.4f && direction < 0.6f) return _motion.MotionParts.push_back(RunOut(3));
        if (!(ranForwards && isTooCloseToNet)) _motion.MotionParts.push_back(RunOut(1.5f));
    }
    if (isTooCloseToNet) return;

    Part emotion = ChooseEmotion();  // also under a developer's choice: its draws belong to the match
    if (_situation.CustomEmotion) emotion = Part::Timed(*_situation.CustomEmotion, 3.5f);
    if (emotion.MovementState == None) return;

    const bool mustBrakeBeforeNet =
        AnimationUtils::IsMotionMovement(previous) && distanceToNet < 3 && (direction >= 0.75f || direction <= 0.25f);
    emotion.TransitionDuration = mustBrakeBeforeNet ? 0.2f : 0.5f;
    _motion.MotionParts.push_back(emotion);
}

Part AfterPointMotion::ChooseEmotion() {
    const MotionCategories& categories = _motion.Categories();
    const bool isBottom = IsBottom(_motion.MotionParametrs.CourtSide);
    const bool caresAboutMatch = isBottom || categories.MatchType != MatchTypes::Training;  // a coach does not

    const bool hasWonMatch = HasWonPoint() && _situation.IsMatchOver;
    if (hasWonMatch && isBottom && _situation.IsLeagueFarewell) return Part::Timed(WinMatchHandWaving, 3.5f);
    if (hasWonMatch && caresAboutMatch && _situation.OtherSidePoints > 2) {
        return Part::Timed(_random.GetRandomBool() ? WinShotForehand : WinMatch, 3);
    }
    if (HasWonPoint() && !_situation.WasPointAnError && _situation.BallHitCount >= BALL_SHOT_COUNT_FOR_WIN_ANIMATION) {
        return Part::Timed(WinShotBackhand, 3);
    }

    const bool hasLostLongMatch = _situation.IsMatchOver && !HasWonPoint() && caresAboutMatch &&
                                  _situation.TotalPoints >= TOTAL_SCORE_SUM_FOR_LOSE_ANIMATION;
    if (hasLostLongMatch) return Part::Timed(_situation.IsMale ? LoseMatch : None, 3.5f);

    const bool isQuiet = _situation.PointWinner == PlayerCourtSides::None || _situation.IsMatchOver ||
                         HasReactedAlready(categories.PreviousMovementState);
    return HasWonPoint() || isQuiet ? Part::Timed(None, 0) : ChooseEmotionOfLostPoint();
}

Part AfterPointMotion::ChooseEmotionOfLostPoint() {
    MovementState state = None;
    if (_situation.WasNetShot) {
        state = Relaxed_1;
    } else if (_random.GetRandomValue() > 0.7f * _situation.StaminaPercents) {
        state = GetRandomRelaxedMovementState();
    }
    return Part::Timed(state, _random.Range(1.5f, 2.5f));
}

MovementState AfterPointMotion::GetRandomRelaxedMovementState() {
    std::array states{Relaxed_2, Relaxed_4};
    const auto end = std::remove(states.begin(), states.end(), _situation.OtherSideRelaxedState);
    return states[_random.Range(0, static_cast<int>(end - states.begin()))];
}

void AfterPointMotion::AddAfterpointMoveAnimation() {
    MotionParametrs& parametrs = _motion.MotionParametrs;
    std::vector<Part>& parts = _motion.MotionParts;
    const float direction = parametrs.CorrectedDirection(_motion.Categories().TargetDirection);
    const float distance = parametrs.TotalDistance;

    if (distance < ShortWalk && _situation.IsMatchEndTransition) {
        parametrs.IsStopMotionAtTargetPosition = false;
        return parts.push_back(TurnOnSpot());
    }
    if (IsDirectionBackwards(direction) && distance < 2 && std::ranges::none_of(parts, IsCelebration)) {
        return parts.push_back({.MovementState = WalkBackwards, .IsOneShot = true});
    }

    if (distance < ShortWalk && (direction <= 0.125f || direction >= 0.875f)) {
        _motion.Categories().TargetDirection = _situation.DirectionToNet;
    } else if (_situation.DistanceToNet < 1) {
        parts.push_back(TurnOnSpot());
    } else {
        parts.push_back({.MovementState = FreeTurnInMotion,
                         .IsOneShot = true,
                         .TransitionDuration = WalkFade,
                         .TransitionStartTime = WalkFade});
    }

    Part turnToNet = TurnOnSpot();
    if (distance > ShortWalk) {
        parts.push_back({.MovementState = Walk, .TargetDuration = parametrs.MoveTime, .TransitionDuration = WalkFade});
        turnToNet.TriggerType = TriggerTypes::DistanceToTarget;
        turnToNet.TriggerDistance = 0.5f;
    } else {
        parametrs.IsStopMotionAtTargetPosition = false;
    }
    parts.push_back(turnToNet);
}
