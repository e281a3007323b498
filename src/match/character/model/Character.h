#pragma once

#include "match/character/model/BaseCharacter.h"
#include "match/character/model/CharacterSettings.h"

class AnimatedMovementSystem;
class AssistantAI;
class CharacterAutoAjustment;
class CharacterAutoServe;
class CharacterCommander;
class CharacterEquipment;
class CharacterGameBehaviour;
class CharacterMotion;
class ClubAnimationEventSystem;
class PlayerInputCharacterCommander;
class PluginAI;
class WallAI;
struct MatchStartEventArgs;
struct TennisAction;

struct CommanderSetEventArgs {
    CommanderTypes NewCommanderType;
    CommanderTypes OldCommanderType;
    PlayerCourtSides CourtSide;
};

/// One of the two who play a match, and the hub through which its components reach each other.
///
///     Character& character = engine::Instantiate<Character>(Character::Template);
///     character.Init(profile, "Player", /*isAI*/ false, PlayerCourtSides::BottomPlayer);
class Character : public BaseCharacter {
public:
    using CommanderSetEventArgs = ::CommanderSetEventArgs;

    /// Raised at every SetCommander, also when the commander type stays the same.
    static inline engine::Event<const CommanderSetEventArgs&> CommanderSet_E;

    /// Gives an object a character and all its components. Init must follow before the next frame.
    static void Template(engine::SceneObject& object);

    void Init(std::shared_ptr<::PlayerData> playerData, std::string_view name, bool isAI, PlayerCourtSides courtSide);

    ::AnimatedMovementSystem* AnimatedMovementSystem = nullptr;
    CharacterAutoAjustment* AutoAjustment = nullptr;
    PlayerInputCharacterCommander* InputCommmander = nullptr;
    ::PluginAI* PluginAI = nullptr;
    ::WallAI* WallAI = nullptr;

    /// The movement system, once Init has switched it on.
    CharacterMotion* Motion() const { return _characterMotion; }
    CharacterGameBehaviour* GameBehaviour() const { return _characterGameBehaviour; }

    /// The side on which the match behaviour plays; `None` before Init.
    PlayerCourtSides CourtSide() const;

    /// The speed skill with racket and shoes, in metres per second.
    float RunningSpeed();

    CharacterEquipment* Equipment() const { return _characterEquipment; }
    CharacterAutoServe* AutoServe() const { return _autoServe; }
    ::AssistantAI* AssistantAI() const { return _assistantAI; }

    /// The event system of the present body.
    ClubAnimationEventSystem* ActivityAnimationController() const;

    /// Puts that commander in charge and switches the others off.
    void SetCommander(CommanderTypes commanderType);
    CommanderTypes CommanderType() const { return _commanderType; }

    /// The commander in charge, and the one of a type. None for a type for which the character has no component.
    CharacterCommander* Commander() const { return GetCharacterCommander(_commanderType); }
    CharacterCommander* GetCharacterCommander(CommanderTypes commanderType) const;

    /// Carries out what the learning agent has decided. The position is the world's.
    void ExecuteAction(const TennisAction& action);

    CharacterSettings GetCharacterSettings() const;
    void SetCharacterSettings(const CharacterSettings& settings);

protected:
    void OnEnable() override;
    void OnClick() override;

private:
    void OnMatchStart(const MatchStartEventArgs& start);
    void OnMatchEnd();
    void OnCourtTouching();

    CommanderTypes _commanderType = CommanderTypes::None;

    // The components sit on the same object and live as long as it does.
    CharacterMotion* _characterMotion = nullptr;
    CharacterGameBehaviour* _characterGameBehaviour = nullptr;
    CharacterEquipment* _characterEquipment = nullptr;
    CharacterAutoServe* _autoServe = nullptr;
    ::AssistantAI* _assistantAI = nullptr;
};
