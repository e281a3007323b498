#include "match/character/model/Character.h"

#include "engine/SceneObject.h"
#include "engine/ui/events/ClickBody.h"
#include "match/character/model/CharacterBody.h"
#include "match/character/model/CharacterComponent.h"
#include "match/character/model/CharacterEquipment.h"
#include "match/character/model/FacialAnimationController.h"
#include "match/referee/Judge.h"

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
    CharacterClicked.Raise({this, Transform().Position()});
}
