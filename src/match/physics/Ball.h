#pragma once

#include <memory>
#include <optional>
#include <string>

#include "core/runtime/StepOrder.h"
#include "engine/scene/Component.h"
#include "match/physics/HitInfo.h"
#include "match/physics/V2_PhysicsBallMotionModelStrikeParams.h"

namespace AutoAdjustment {
struct AdjustmentParametrs;
}
namespace engine {
class TrailRenderer;
}  // namespace engine

/// Everything that the match knows about the ball's current flight; Ball::Reset forgets it all.
struct BallFlightState {
    /// Flags: the look of the trail, as recordings store it. None is not 0.
    enum class BallDisplayType {
        None = 1,
        TrailReset = 2,  ///< set from a strike until the second step after it
        CommonTrail = 4,
        PowerTrail = 8,
        LobTrail = 16,
        SliceTrail = 32,
        ServeEnd = 64,
        BrightTrail = 128
    };
    friend constexpr BallDisplayType operator|(BallDisplayType a, BallDisplayType b) {
        return static_cast<BallDisplayType>(static_cast<int>(a) | static_cast<int>(b));
    }
    friend constexpr BallDisplayType Without(BallDisplayType flags, BallDisplayType removed) {
        return static_cast<BallDisplayType>(static_cast<int>(flags) & ~static_cast<int>(removed));
    }
    friend constexpr bool HasFlag(BallDisplayType flags, BallDisplayType flag) { return (flags | flag) == flags; }

    // From the strike.
    std::optional<::HitInfo> HitInfo;
    std::shared_ptr<V2_PhysicsBallMotionModelStrikeParams> Parametrs;
    float ShotStartSpeed = 0;
    bool IsNetShot = false;
    glm::vec3 FistBouncePosition;  ///< both as predicted at the strike
    glm::vec3 SecondBouncePosition;
    BallDisplayType BallTrailAndStateType = BallDisplayType::None;

    // As of the last step.
    flight::GeometricInfo GeometricInfo;
    float InFlightTime = 0;
    int BallBounceCount = 0;
    bool IsBallRising = false;

    // From the receiver's plan.
    std::shared_ptr<AutoAdjustment::AdjustmentParametrs> AdjustmentParameters;
    bool IsCharacterReturnThisBall = false;
    glm::vec3 BallReturnPosition;
    float TimeToCharacterStartPlayReturnAnimation = 0;  ///< since the strike; -1 without a plan
    float TimeToReturnHit = 0;                          ///< counts down; below 0 without a plan that succeeds
    float FixedTimeBeforeCharacterStartPlayReturnAnimation = 0;

    // Set by the receiver's reach test.
    bool IsBallInTargetCharacterDepthBuffer = false;
    bool IsBallExitTargetCharacterBuffer = false;
    bool IsBallExitTargetCharacterCapsuleWithExistingNextShotPoint = false;
    bool IsForceBallToReturn = false;

    /// Set by the referee once the point is decided.
    bool IsScored = false;
    bool IsDestroyBallOnNextBounce = false;
};

/// The ball in play, `Grid::BM->BallComponent()`. It keeps the state of its flight and tells the receiver when it is
/// time to swing. It does not move itself: the flight routine places it at the end of each step.
class Ball : public engine::Component, public BallFlightState {
public:
    static constexpr float TIME_BEFORE_SHOT_TO_CHECK_IF_BALL_IS_OUT = 0.2f;

    struct BallEventArgs {
        ::Ball* Ball;
    };
    struct BallGoingToOutEventArgs {
        ::Ball* Ball;
        float TimeBeforeBounce;
    };

    // Each at most once in a flight, and only with a return plan.
    /// Shortly before the receiver would start to swing at a ball that was aimed out.
    static inline engine::Event<const BallGoingToOutEventArgs&> BallGoingToOut_E;
    /// The receiver must start to swing.
    static inline engine::Event<const BallEventArgs&> BallReturnShotTime_E;
    /// Less than 0.4 s before the planned hit.
    static inline engine::Event<const BallEventArgs&> BeforeHitBall_E;

    /// The template of the ball: this component, a mesh and a trail.
    static void Build(engine::SceneObject& object);

    /// Starts a flight, and notes in `hit` how it follows the one before.
    void InitWithBallPhysics(::HitInfo& hit, const V2_PhysicsBallMotionModelStrikeParams& record);
    void InitWithAutoadjustment(std::shared_ptr<AutoAdjustment::AdjustmentParametrs> plan);
    void UpdateTimeToCharacterStartPlayReturnAnimation(float delay) {
        TimeToCharacterStartPlayReturnAnimation -= delay;
    }

    /// Counts a bounce. The third ends the ball, and so does any while `IsDestroyBallOnNextBounce` is set.
    void OnPreBounce();
    /// Resets and deactivates the ball, after `delay` game seconds unless it is deactivated before.
    void DisableBall(float delay);
    void Reset();

    /// Asked a dozen times a step, so it counts on the ball's parent, which stands at the origin.
    glm::vec3 Position() const { return Transform().LocalPosition(); }

    // These need a flight.
    bool IsBallFlyingOutOrHittingNet() const;
    /// Game seconds from the start of the current segment to its end.
    float BounceTime() const { return Parametrs->FirstBounceFlightTime(); }
    /// How far outside its target area the strike was aimed.
    float DistanceToCourtLines() const;

    void SetTrailType(BallDisplayType flags);
    void SetBallAndTrailScale(float scale);
    bool IsMeshShown() const;
    /// The shadow goes with it; the trail does not.
    void ShowMesh(bool isShown);
    engine::TrailRenderer& Trail() const { return *_trail; }

    /// One line for the developer panels, and several for reports; both are empty without a flight.
    std::string GetBallInfo() const;
    std::string GetLog() const;

    int Order() const override { return StepOrder::Ball; }

protected:
    void OnCreate() override;

private:
    struct SentEvents {
        bool GoingOut = false;
        bool ReturnShotTime = false;
        bool PreHit = false;
    };

    void OnStep() override;
    void RaiseDueEvents();
    void ForgetReturnTimes();
    engine::Routine DisableAfter(float delay);

    SentEvents _sent;
    glm::vec3 _previousPosition;
    bool _isTrailResetPending = false;
    engine::SceneObject* _body = nullptr;
    engine::TrailRenderer* _trail = nullptr;
};
