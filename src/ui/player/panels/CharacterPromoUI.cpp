#include "ui/player/panels/CharacterPromoUI.h"

#include "engine/ui/files/LayoutClass.h"

const engine::LayoutClass<CharacterPromoUI> characterPromoClass{"CharacterPromoUI"};

void CharacterPromoUI::ChangePromoSkin(int id) const {
    for (int index = 0; index < std::ssize(_charactersBodys); ++index) _charactersBodys[index]->SetActive(index == id);
}
