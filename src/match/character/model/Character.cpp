#include "match/character/model/Character.h"

#include "ai/wall/WallAI.h"
#include "core/session/Grid.h"
#include "data/profile/PlayerData.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/events/ClickBody.h"
#include "match/character/adjustment/CharacterAutoAjustment.h"
#include "match/character/adjustment/CharacterAutoServe.h"
#include "match/character/model/CharacterBody.h"
#include "match/character/model/CharacterEquipment.h"
#include "match/character/model/FacialAnimationController.h"
#include "match/character/motion/AnimatedMovementSystem.h"
#include "match/input/commander/PlayerInputCharacterCommander.h"
#include "match/referee/CharactersManager.h"
#include "match/referee/Judge.h"
#include "match/referee/strike/CharacterGameBehaviour.h"
#include "presentation/club/people/ClubAnimationEventSystem.h"
#include "presentation/club/people/ClubViewActivity.h"

void Character::Template(engine::SceneObject& object) {
    const auto switchedOff = [](engine::Component& component) { component.SetEnabled(false); };

    object.Name = "Character";
    Character& character = object.Add<Character>();

    // The order of attaching is the order in which they are initialized.
    character.AnimatedMovementSystem = &object.Add<::AnimatedMovementSystem>(switchedOff);
    object.Add<MotionCycleController>(switchedOff);
    character.AutoAjustment = &object.Add<CharacterAutoAjustment>();
    character._autoServe = &object.Add<CharacterAutoServe>();
    character._characterGameBehaviour = &object.Add<CharacterGameBehaviour>();
    character.InputCommmander = &object.Add<PlayerInputCharacterCommander>(switchedOff);
    character.WallAI = &object.Add<::WallAI>(switchedOff);
    character._characterEquipment = &object.Add<CharacterEquipment>();
    object.Add<::FacialAnimationController>();
}

void Character::Init(std::shared_ptr<::PlayerData> playerData, std::string_view name, bool isAI,
                     PlayerCourtSides courtSide) {
    BaseCharacter::Init(std::move(playerData), name, courtSide);
    _characterGameBehaviour->CharacterCourtSide = courtSide;

    for (engine::Component& component : Object().Components()) {
        if (auto* part = dynamic_cast<CharacterComponent*>(&component)) part->Init(*this);
    }
    SetCommander(isAI ? CommanderTypes::WallAI : CommanderTypes::Human);

    AnimatedMovementSystem->SetEnabled(true);
    _characterMotion = AnimatedMovementSystem;
}

void Character::OnEnable() {
    WhileEnabled += Judge::MatchStart_E.Connect(this, &Character::OnMatchStart);
    WhileEnabled += Judge::MatchEnd_E.Connect(this, &Character::OnMatchEnd);
}

/// A swipe that starts on the player's own body must reach the court.
void Character::OnMatchStart(const MatchStartEventArgs& start) {
    if (Body() && start.Matchtype != MatchTypes::Free) Body()->Collider().SetEnabled(false);
}

void Character::OnMatchEnd() {
    if (Body()) Body()->Collider().SetEnabled(true);
}

void Character::OnClick() {
    const ClubViewActivity* activity = Grid::CHM ? Grid::CHM->ClubViewActivity.get() : nullptr;
    CharacterClicked.Raise(
        {this, Transform().Position(), activity ? activity->ActivityType : ClubViewActivities::None});
}

ClubAnimationEventSystem* Character::ActivityAnimationController() const {
    return Body() ? Body()->Object().Get<ClubAnimationEventSystem>() : nullptr;
}

PlayerCourtSides Character::CourtSide() const {
    return _characterGameBehaviour->CharacterCourtSide;
}

float Character::RunningSpeed() {
    return PlayerData()->FinalSkills.GetPhysicalValue(SkillPointType::Speed);
}

void Character::SetCommander(CommanderTypes commanderType) {
    const CommanderTypes old = std::exchange(_commanderType, commanderType);
    WallAI->SetEnabled(commanderType == CommanderTypes::WallAI);
    InputCommmander->SetEnabled(commanderType == CommanderTypes::Human);
    CommanderSet_E.Raise({commanderType, old, CourtSide()});
}

CharacterCommander* Character::GetCharacterCommander(CommanderTypes commanderType) const {
    if (commanderType == CommanderTypes::Human) return InputCommmander;
    return commanderType == CommanderTypes::WallAI ? WallAI : nullptr;
}

CharacterSettings Character::GetCharacterSettings() const {
    return {_commanderType, _characterGameBehaviour->IsUseShotCircle};
}

void Character::SetCharacterSettings(const CharacterSettings& settings) {
    SetCommander(settings.CommanderType);
    _characterGameBehaviour->IsUseShotCircle = settings.UseShotCircle;
}
