#pragma once

#include <glm/glm.hpp>

#include "engine/scene/Component.h"
#include "match/physics/FakeBall.h"

class ActivityStateBehaviour;
class Character;

/// Sits on a character's body, beside its animator, and receives the events of its clips: it makes the ball that they
/// bounce, catch and toss, strikes the club's serve, and tells the animators who has drifted from his place.
class ClubAnimationEventSystem : public engine::Component {
public:
    /// The state behaviour of the club animation that plays; none in a match.
    const ActivityStateBehaviour* CurrentState = nullptr;

    bool IsBenchSitting() const;

protected:
    void OnCreate() override;

private:
    void ThrowBallForBounceAnimation_E();
    void ReturnBounceBallInHandAnimation_E();
    void BallGoesUpServe();
    /// The new serve ball replaces the one before, and belongs to this body.
    void CreateBall(const CharacterBody& holder, FakeBall::FakeBallBehaviourType behaviour);

    // These are only called while there are the game's two characters.
    void ClubViewServe();
    void ServeSimulationStart();
    void RandomChoseAfterServeActivity();
    void ExplainShotFixVelocity();
    void FixStretch2Velocity();
    void FixVelocityInServeSceario();
    void Walk90();
    void Walk();

    CharacterBody& Body() const;

    bool _remembrCurrentPosition = true;
    bool _isPlayerCharacter = false;
    glm::vec3 _oldCharacterPosition;
};
