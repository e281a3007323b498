#include "ui/menus/controls/InvertPlayerInputUI.h"

#include "core/session/Grid.h"
#include "engine/ui/files/LayoutClass.h"
#include "match/character/model/Character.h"
#include "match/input/commander/PlayerInputCharacterCommander.h"
#include "match/referee/CharactersManager.h"

namespace {

const engine::LayoutClass<InvertPlayerInputUI> invertPlayerInputClass{"InvertPlayerInputUI"};

}  // namespace

void InvertPlayerInputUI::OnToggle(bool isInverted) {
    for (const Character* character : {Grid::CHM->PlayerCharacter(), Grid::CHM->OpponentCharacter()}) {
        if (character) character->InputCommmander->SetInputMode(isInverted);
    }
}
