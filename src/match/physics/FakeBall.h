#pragma once

#include "core/runtime/StepOrder.h"
#include "engine/scene/Component.h"

class CharacterBody;
namespace engine {
class TrailRenderer;
}

/// The serve ball: in the server's hand, bounced before the serve, or tossed for it. It has no flight, only a few
/// simple rules. BallMotion::CreateFakeBall makes a new one for each use.
class FakeBall : public engine::Component {
public:
    enum class FakeBallBehaviourType { None, InHand, Bounse, Toss };

    /// Seconds: a whole toss, and the best moment in it to start the swing.
    static constexpr float SERVE_TOSS_TIME = 2.0f;
    static constexpr float SERVE_SHOT_OPTIMAL_START_TIME = 1.2f;

    /// The template of the serve ball: this component, a mesh and a trail.
    static void Build(engine::SceneObject& object);

    void Init(CharacterBody* body, FakeBallBehaviourType behaviour);

    /// 1 after a whole toss.
    float NormalizedTossTime() const { return _tossTimer / SERVE_TOSS_TIME; }
    /// 0 in the hand, 1 at the top of the toss.
    float NormalizedTossHeight() const;
    engine::TrailRenderer& Trail() const { return *_trail; }

    int Order() const override { return StepOrder::ServeBall; }

private:
    void OnStep() override;
    void AttachToHand();
    void Bounce();
    void Toss();
    void Rise(float speed);

    engine::Ref<CharacterBody> _characterBody;
    FakeBallBehaviourType _behaviour = FakeBallBehaviourType::None;
    bool _isBouncingUp = true;
    float _tossTimer = 0;
    float _currentTossVelocity = 0, _tossDrag = 0;
    bool _isReleased = false;
    engine::TrailRenderer* _trail = nullptr;
};
