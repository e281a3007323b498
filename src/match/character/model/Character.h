#pragma once

#include "match/character/model/BaseCharacter.h"

class AnimatedMovementSystem;
class CharacterAutoAjustment;
class CharacterEquipment;
class CharacterGameBehaviour;
class CharacterMotion;

/// One of the two who play a match, and the hub through which its components reach each other.
///
///     Character& character = engine::Instantiate<Character>(Character::Template);
///     character.Init(profile, "Player", /*isAI*/ false, PlayerCourtSides::BottomPlayer);
class Character : public BaseCharacter {
public:
    /// Gives an object a character and all its components. Init must follow before the next frame.
    static void Template(engine::SceneObject& object);

    void Init(std::shared_ptr<::PlayerData> playerData, std::string_view name, bool isAI, PlayerCourtSides courtSide);

    ::AnimatedMovementSystem* AnimatedMovementSystem = nullptr;
    CharacterAutoAjustment* AutoAjustment = nullptr;

    /// The movement system, once Init has switched it on.
    CharacterMotion* Motion() const { return _characterMotion; }
    CharacterGameBehaviour* GameBehaviour() const { return _characterGameBehaviour; }

    /// The match behaviour's; None before Init.
    PlayerCourtSides CourtSide() const;

    /// The speed skill with racket and shoes, in metres per second.
    float RunningSpeed();

    CharacterEquipment* Equipment() const { return _characterEquipment; }

protected:
    void OnClick() override;

private:
    // The components sit on the same object and live as long as it does.
    CharacterMotion* _characterMotion = nullptr;
    CharacterGameBehaviour* _characterGameBehaviour = nullptr;
    CharacterEquipment* _characterEquipment = nullptr;
};
