#pragma once

#include "core/runtime/EventAggregator.h"
#include "core/runtime/StepOrder.h"
#include "engine/base/Statics.h"
#include "engine/scene/Component.h"
#include "match/physics/FakeBall.h"
#include "match/physics/V2_PhysicsBallMotionModel.h"

class Ball;

enum class BallStates { Out, Shot, FlyingBeforeBounce, Bounce, FlyingAfterbounce };

struct StrikeOptions {
    /// A new ball comes into play: for a serve. Otherwise there must be one already.
    bool CreateNewBall = false;
    /// When off, the strike is only a trial: the ball learns its flight and stays where it is.
    bool StartFlight = true;
    /// A serve for show, behind the menus: it leaves no debug markers.
    bool IsClubViewShot = false;
};

/// Owns the ball in play and the serve ball, is the only way to strike, and tells everybody where the ball went.
/// There is one: Grid::BM.
class BallMotion : public engine::Component {
public:
    /// The height at which a serve meets the ball.
    static constexpr float SERVE_START_HEIGHT = 2.7f;
    static constexpr float BALL_MESH_RADIUS = 0.065f;
    static constexpr float ClubFakeBallScale = 0.43f;
    static constexpr float DefaultBallSizeCoeff = 0.7f;

    struct BallOnGroundEventArgs {
        glm::vec3 Position;
        PlayerCourtSides HitFromSide;
    };
    struct BallOnNetCollisionEventArgs {
        glm::vec3 Position;
        PlayerCourtSides ShotFromSide;
    };
    struct BallOutOfGameEventArgs {
        glm::vec3 Position;
        PlayerCourtSides HitFromSide;
    };

    /// The ball has bounced. Raised at the end of a step, before the ball is moved on; not for the bounce that ends the
    /// ball.
    static inline engine::Event<const BallOnGroundEventArgs&> BallOnGround_E;
    static inline engine::Event<const BallOnNetCollisionEventArgs&> BallOnNetCollision_E;
    /// Raised in every step that finds the ball outside the game area, until the ball is ended.
    static inline engine::Event<const BallOutOfGameEventArgs&> BallOutOfGame_E;
    /// A text for BallHitParamsUI, and whether it replaces the earlier ones.
    static inline StringBoolEvent PhysicsBallHitInfo_E;

    /// The scale of the ball in a match; see SetBallSize.
    static float BallSizeCoeff() { return _ballSizeCoeff; }
    static float BallRadius() { return _ballSizeCoeff * BALL_MESH_RADIUS; }
    static inline float BallFootprintCoeff = 1;
    /// A ball that lands this near to a line is in.
    static float BallFootprintRadius() { return BallRadius() * BallFootprintCoeff; }

    /// The tuning of the flight. It is put in force when this component is created.
    BallPhysicsParameters PhysicsParameters;
    V2_PhysicsBallMotionModel V2_PhysicsBallMotion;

    /// Aims the strike, completes `hit` and starts the flight: on return the ball has flown its first step.
    void Strike(HitInfo& hit, StrikeOptions options = {});

    /// The ball in play; none between points.
    Ball* BallComponent() const { return _currentBall.Get(); }
    /// Ends the ball in play and the serve ball. Unless it is `immediately`, the trail is given a second to fade.
    void DestroyCurrentBall(bool immediately);

    FakeBall* CurrentFakeBall() const { return _currentFakeBall.Get(); }
    /// Replaces the serve ball.
    void CreateFakeBall(glm::vec3 position, CharacterBody* body, FakeBall::FakeBallBehaviourType behaviour);
    void DestoryCurrentFakeBall();

    // For replays that place the ball instead of flying it. The zero vector stands for "no ball".
    /// Puts the ball in play, inactive and without a flight.
    void SetBallInstance();
    glm::vec3 GetBallPositionAndSpeed() const;
    void SetBallPosition(glm::vec3 position);
    BallStates GetBallState() const { return BallStates::FlyingBeforeBounce; }
    ShotTypes GetBallShotType() const { return ShotTypes::Serve; }

    bool UseBallTrail() const { return _useBallTrail; }
    void SetUseTrail(bool useTrail);
    bool IsDisplayBall() const { return _isDisplayBall; }
    void SetDisplayBall(bool isDisplayed);
    /// Scales the ball. A larger ball touches the lines from farther away, so this changes the line calls too.
    void SetBallSize(float sizeCoeff);

    int Order() const override { return StepOrder::BallManager; }

protected:
    void OnCreate() override;
    void OnEnable() override;

private:
    void OnStep() override;
    void OnFrame() override;
    void OnMatchStart();
    void OnNewServe();
    void OnMatchEnd();
    void OnBallOnGround(const glm::vec3& position);
    void OnBallOnNet(const glm::vec3& position);

    /// The one ball object, made when it is first needed.
    Ball& BallInstance();
    Ball& CreateBall(glm::vec3 position);
    PlayerCourtSides StrikingSide() const;

    static inline float _ballSizeCoeff = DefaultBallSizeCoeff;
    static const engine::StaticReset _reset;

    engine::Ref<Ball> _ballInstance;
    engine::Ref<Ball> _currentBall;
    engine::Ref<FakeBall> _currentFakeBall;
    engine::Handle _flight;
    bool _useBallTrail = true;
    bool _isDisplayBall = true;
};
