#pragma once

#include <cstdint>
#include <memory>
#include <optional>

#include "core/runtime/StepOrder.h"
#include "core/session/OwnedFixedRoutine.h"
#include "engine/math/Curve.h"
#include "engine/scene/Clock.h"
#include "match/character/adjustment/AdjustmentCalculationArgs.h"
#include "match/character/adjustment/AdjustmentParametrs.h"
#include "match/character/adjustment/AdjustmentSituation.h"
#include "match/character/model/CharacterComponent.h"

struct HitBallEventArgs;
struct SetHitPointEventArgs;

/// A plan, with all that went into it.
struct AutoAdjustmentEventArgs {
    AutoAdjustment::AdjustmentSituation AdjustmentSituation;
    std::shared_ptr<AutoAdjustment::AdjustmentParametrs> AdjustmentParametrs;
    ::AdjustmentCalculationArgs AdjustmentCalculationArgs;
    PlayerCourtSides CourtSide;
};

/// Makes a character go for the ball by itself, whoever commands it: Character::AutoAjustment.
///
/// When the opponent strikes in step N, the return is planned in N+1 and ordered in N+3, and the character starts in
/// N+4. A change of the commanded shot that the plan cannot serve is planned again at once.
class CharacterAutoAjustment : public CharacterComponent {
public:
    using AutoAdjustmentEventArgs = ::AutoAdjustmentEventArgs;

    /// A plan has been ordered, be it one that will miss the ball. PostAutoAdjustment_E comes right after
    /// AutoAdjustment_E.
    static inline engine::Event<const AutoAdjustmentEventArgs&> AutoAdjustment_E, PostAutoAdjustment_E;

    static constexpr int StepsFromStrikeToMove = 4;
    static constexpr int StepsFromReplanToMove = 1;
    static constexpr float BACKPEDALING_CHARACTER_SPEED_REDUCE_COEFF = 0.8f;
    static constexpr float SHOT_BLEND_TIME_CONPENSATION = 0.1f;
    static constexpr float BOUNCE_POSITION_DISTANCE_TO_NET_FOR_SLICE = 4;

    /// The seconds that an answer to a lob must have to spare; after the bounce only if it lands this far behind.
    static constexpr float LOB_SHOT_BEFORE_BOUNCE_GAMEPLAY_DELAY = 0.3f;
    static constexpr float LOB_SHOT_AFTER_BOUNCE_GAMEPLAY_DELAY = 0.6f;
    static constexpr float RELATIVE_DISTANCE_FOR_LOB_AFTERBOUNCE_DELAY = -1;

    // Developers' switches.
    static inline float SERVE_SHOT_GAMEPLAY_DELAY = -1;  // negative: by the receiver's speed skill
    static inline int MockAdjustmentCount = 1;           // how often the planner is warmed up for a match
    static inline bool UseStopFromSprintAnimation = true;
    static inline bool CalculateAllPossibleAdjustmentPoints = false;
    bool UseCustomAdjustmentShot = false;
    AdjustmentShotTypes CustomAdjustmentShotType = AdjustmentShotTypes::Topspin;
    bool UseCustomAfterbaunceReturnHeight = false;
    float CustomAfterbounceReturnHeight = 0.7f;

    /// For lessons: plans are made but not ordered.
    bool IsCancelAdjustmentUntilNewServe = false;

    int Order() const override { return StepOrder::ReturnPlanner; }

    /// Seconds since the last plan was ordered.
    float Adjustmenttimer() const { return _adjustmentTimer; }

    /// Plans the return of the ball in play. Returns none without a ball, and for the character's own strike. The run
    /// is to begin `startDelay` seconds after the strike.
    std::optional<AutoAdjustmentEventArgs> AutoAdjustment(const HitBallEventArgs& hit, float startDelay);

    /// Gives the plan to the ball and orders the move. A plan that was only wanted if it succeeds also abandons a
    /// swing that waits.
    void ExecuteAutoAdustment(bool isApplyAdjustmentIfItFails, const AutoAdjustmentEventArgs& adjustment);

    /// Stops a planning that is under way.
    void CancelAutoAdjustment();

    SpinType CalcSpinType(ShotTypes characterShotType) const;
    static ShotHandTypes CalculateShotHandType(const AdjustmentCalculationArgs& args);

    /// The character is, or is going, well inside the court.
    bool IsNextAdjustmentIsVolley() const;
    bool IsBallInFrontOfCharacter() const;

    /// Evaluates a made-up candidate so many times.
    void MockAdjustmentPointCalc(int cycleCount);

protected:
    void OnEnable() override;
    void OnStep() override { _adjustmentTimer += engine::Clock::Step; }

private:
    void OnHitBall(const HitBallEventArgs& hit);
    void OnSetNextShotPoint(const SetHitPointEventArgs& shot);
    void OnMatchStart();
    void OnMatchEnd();
    void ReportMissThatWasPlannedAway();

    engine::FixedRoutine PlanAndOrder(HitBallEventArgs hit);
    AdjustmentCalculationArgs GatherArgs(const HitBallEventArgs& hit, float startDelay);
    float TimeUntilFree() const;
    bool ReplanFor(ShotTypes shotType);
    bool CheckMotionForSuccessfuleAutoadjustmentError(const AnimatedMotion* motion) const;

    /// From the receiver's speed skill to the seconds that a return of serve must have to spare. With a quarter
    /// of a second nearly every return becomes a poke.
    engine::Curve _serveGameplayDelayCurve = engine::Curve::Linear({{0, 0.03f}, {1, 0}});

    OwnedFixedRoutine _adjustmentDelayCoroutine;
    std::int64_t _adjustmentAction = 0;  // the ticket of the action queued last
    float _adjustmentTimer = 0;
};
