#pragma once

#include <optional>

#include "core/types/BodyTypes.h"
#include "engine/scene/Component.h"
#include "match/character/animation/AnimatorLayerInfo.h"
#include "match/character/animation/CharacterIKController.h"

class BaseCharacter;
class CharacterEquipment;
class Racket;
namespace engine {
class Animator;
}

/// A character with a racket, outside any match, that plays the movement states it is told to. The animator's
/// parameters, the speed of swings, the bending to the ball and the extra root speed are set as in a match. For
/// developer scenes, tests and benchmarks.
class StatePlayer : public engine::Component {
public:
    struct Settings {
        float Direction = 0;
        float FadeSeconds = 0;
        std::optional<float> BallHeight;  // none plays the clip without bending
    };

    /// Creates it in the active scene, at the origin, facing the net from that side.
    static StatePlayer& Create(BodyTypes bodyType = BodyTypes::Player,
                               PlayerCourtSides side = PlayerCourtSides::BottomPlayer);

    void Play(MovementState state) { Play(state, {}); }
    void Play(MovementState state, const Settings& settings);

    /// Puts the character there, standing ready and facing the net.
    void Place(glm::vec3 position);

    /// Does at once what a physics step does.
    void StepByHand();

    CharacterBody& Body() const;
    engine::Animator& Animator() const;
    CharacterIKController& IK() { return _characterIK; }
    const AnimatorLayerInfo& LayerInfo() const { return _layerInfo; }

    glm::vec3 Position() const;
    const Racket& HeldRacket() const;

protected:
    void OnStep() override;

private:
    BaseCharacter* _character = nullptr;  // this and the next are on the same object
    CharacterEquipment* _equipment = nullptr;
    PlayerCourtSides _side = PlayerCourtSides::BottomPlayer;
    MovementState _state = MovementState::Ready;
    AnimatorLayerInfo _layerInfo;
    CharacterIKController _characterIK;
};
