#include "match/character/model/Character.h"

#include "engine/SceneObject.h"
#include "match/character/model/CharacterComponent.h"
#include "match/character/model/CharacterEquipment.h"
#include "match/character/model/FacialAnimationController.h"

void Character::Template(engine::SceneObject& object) {
    object.Name = "Character";
    Character& character = object.Add<Character>();

    // The order of attaching is the order in which they are initialized.
    character._characterEquipment = &object.Add<CharacterEquipment>();
    object.Add<::FacialAnimationController>();
}

void Character::Init(std::shared_ptr<::PlayerData> playerData, std::string_view name, bool /*isAI*/,
                     PlayerCourtSides courtSide) {
    BaseCharacter::Init(std::move(playerData), name, courtSide);

    for (engine::Component& component : Object().Components()) {
        if (auto* part = dynamic_cast<CharacterComponent*>(&component)) part->Init(*this);
    }
}

void Character::OnClick() {
    CharacterClicked.Raise({this, Transform().Position()});
}
