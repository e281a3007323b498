#include "presentation/club/ClubAnimationEventSystem.h"

#include "core/session/Grid.h"
#include "engine/animation/Animator.h"
#include "match/character/model/CharacterBody.h"
#include "match/physics/BallMotion.h"

void ClubAnimationEventSystem::OnCreate() {
    using enum FakeBall::FakeBallBehaviourType;

    engine::Animator& animator = Object().Get<CharacterBody>()->Animator();
    animator.BindEvent(
        "ThrowBallForBounceAnimation_E", [this] { CreateBall(Bounse); }, this);
    animator.BindEvent(
        "ReturnBounceBallInHandAnimation_E", [this] { CreateBall(InHand); }, this);
    animator.BindEvent(
        "BallGoesUpServe", [this] { CreateBall(Toss); }, this);
}

void ClubAnimationEventSystem::CreateBall(FakeBall::FakeBallBehaviourType behaviour) {
    if (!Grid::BM) return;  // a tool is playing the clip

    CharacterBody* body = Object().Get<CharacterBody>();
    Grid::BM->CreateFakeBall(body->HandPivotLeft().Position(), body, behaviour);
}
