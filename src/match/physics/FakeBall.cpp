#include "match/physics/FakeBall.h"

#include <utility>

#include "core/session/Grid.h"
#include "engine/math/Curve.h"
#include "engine/scene/Clock.h"
#include "engine/scene/SceneObject.h"
#include "match/character/model/Character.h"
#include "match/character/model/CharacterBody.h"
#include "match/physics/BallLook.h"
#include "match/physics/BallMotion.h"
#include "match/referee/Judge.h"
#include "match/referee/strike/CharacterGameBehaviour.h"
#include "recording/recorder/GameRecorder.h"

namespace {

constexpr float BounceSpeed = 2.9f;
constexpr float LowestBounceHeight = 0.1f;

/// The ball is let go at 1.90 m, and floats.
constexpr float ReleaseTime = 0.3f;

struct TossArc {
    float Velocity, Drag;
};

/// The player's is highest, at 3.03 m, in the perfect moment: a mouse has no other cue.
constexpr TossArc TimedToss{2.45f, 2.6f};
/// Any other is struck sooner, and waits at the height of the serve.
constexpr TossArc PlainToss{1.28f, 0.96f};

bool IsPlayerTossing() {
    const Character* player = Grid::JDG->BottomPlayer.Get();
    return player && player->GameBehaviour() && player->GameBehaviour()->IsTossBallForServe;
}

/// The share of the toss after which the serve game has the player catch the ball.
constexpr float LatestServe = 0.7f;

/// A replay has no serve game to end a toss that the player let drop.
void EndTossThatReplayDoesNotServe() {
    if (Grid::JDG->CurrentAndLastMatchType() != MatchTypes::Replay || !Grid::JDG->BottomPlayer) return;

    // A Full recording says itself when the toss was dropped.
    if (Grid::GMR->IsActionPlaybackAndPlaying() && !Grid::GMR->IsAnimationPlaybackAndPlaying()) return;

    CharacterGameBehaviour& server = *Grid::JDG->BottomPlayer->GameBehaviour();
    if (server.NextShotPoint()) return;

    Grid::BM->DestoryCurrentFakeBall();
    if (Grid::GMR->IsAnimationPlaybackAndPlaying()) {
        server.TryCreateFakeBallInHand();
    } else {
        server.OnServeTossEnd();
    }
}

}  // namespace

void FakeBall::Build(engine::SceneObject& object) {
    object.Name = "FakeBall";
    BallLook::AddBody(object);
    object.Add<FakeBall>([&object](FakeBall& ball) { ball._trail = &BallLook::AddTrail(object); });
}

void FakeBall::Init(CharacterBody* body, FakeBallBehaviourType behaviour) {
    _characterBody = body;
    _behaviour = behaviour;
    _isReleased = false;
    if (body && (behaviour == FakeBallBehaviourType::InHand || behaviour == FakeBallBehaviourType::Toss)) {
        AttachToHand();
    }
}

float FakeBall::NormalizedTossHeight() const {
    // The parabola of the player's toss.
    static const engine::Curve height{{0.15f, 0, 0, 4.34f}, {0.611f, 1, 0, 0}, {1, 0.288f, -3.66f, 0}};
    return height.Evaluate(NormalizedTossTime());
}

void FakeBall::OnStep() {
    if (!_characterBody) return;

    switch (_behaviour) {
        case FakeBallBehaviourType::InHand: return AttachToHand();
        case FakeBallBehaviourType::Bounse: return Bounce();
        case FakeBallBehaviourType::Toss: return Toss();
        case FakeBallBehaviourType::None: return;
    }
}

void FakeBall::AttachToHand() {
    engine::SceneObject& hand = _characterBody->HandPivotLeft().Object();
    if (Object().Parent() != &hand) Object().SetParent(&hand);
    Transform().SetLocalPosition({});
}

void FakeBall::Bounce() {
    const float height = Transform().Position().y;
    if (height < LowestBounceHeight) _isBouncingUp = true;
    if (_isBouncingUp && height >= _characterBody->HandPivotLeft().Position().y) _isBouncingUp = false;
    Rise(_isBouncingUp ? BounceSpeed : -BounceSpeed);
}

void FakeBall::Toss() {
    _tossTimer += engine::Clock::Step;
    if (_tossTimer < ReleaseTime) return AttachToHand();

    if (!std::exchange(_isReleased, true)) {
        const TossArc arc = IsPlayerTossing() ? TimedToss : PlainToss;
        _currentTossVelocity = arc.Velocity;
        _tossDrag = arc.Drag;
        Object().SetParent(nullptr);
    }
    _currentTossVelocity -= engine::Clock::Step * _tossDrag;
    Rise(_currentTossVelocity);
    if (NormalizedTossTime() >= LatestServe) EndTossThatReplayDoesNotServe();
}

void FakeBall::Rise(float speed) {
    Transform().SetPosition(Transform().Position() + glm::vec3(0, speed * engine::Clock::Step, 0));
}
