#pragma once

#include "core/types/PlayerCourtSides.h"
#include "engine/render/renderers/ParticleSystem.h"

struct GoalEventArgs;
struct HitBallEventArgs;

/// The sparks of a power shot, which also follow its ball, those of a stroke at the best moment, a few for any other
/// well-timed one, those of the player's winner, and the dust behind a character who sprints. It only listens to the
/// match. Each effect is made when it is first needed, and hangs under this object while it is idle.
///
/// It also slows the game down for a blink: when the player strikes at the best moment, when their winner passes the
/// opponent, and now and then when a ball bounces beside a line.
class VFXController : public engine::Component {
public:
    using Effect = engine::Ref<engine::ParticleSystem>;

    static const engine::ParticleSettings PowerShotSparks, PowerShotTail, BestMomentSparks, PerfectHitSparks,
        WinnerSparks, SprintDust;

    /// The crowd draws its breath, because a ball will bounce beside a line. Raised before the bounce, but at the
    /// bounce of a ball that the player might still have struck.
    static inline engine::Event<> CloseBall_E;

    /// From one such bounce to the next that is slow.
    static constexpr int PointsBetweenCloseBalls = 4;

    void DisplayEffectAtPosition(Effect& effect, const engine::ParticleSettings& settings, glm::vec3 position);
    /// It follows the target until it is disabled.
    void DisplayEffectAtTransform(Effect& effect, const engine::ParticleSettings& settings, engine::Transform& target);
    /// What is in the air still fades.
    void DisableEffect(const Effect& effect);
    void DisableAllEffects();

protected:
    void OnEnable() override;
    void OnDisable() override;

private:
    static engine::Routine HoldImpact(float seconds);
    void OnHitBall(const HitBallEventArgs& hit);
    void OnGoal(const GoalEventArgs& goal);
    engine::Routine SlowBounce(float secondsToBounce, bool isIn);
    void AnnounceCloseBall();
    void OnCharacterMoveTo(PlayerCourtSides side, bool isFastMotion);
    Effect& SprintEffect(PlayerCourtSides side);

    Effect _powerShotParticalEffect, _powerShotTailEffect, _bottomCharacterSprintEffect, _topCharacterSprintEffect;
    engine::Handle _closeBall;
    int _pointsUntilCloseBall = 0;
    bool _isBallSlowed = false;  // since the last strike: once is enough
};
