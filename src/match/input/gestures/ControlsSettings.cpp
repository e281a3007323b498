#include "match/input/gestures/ControlsSettings.h"

#include "core/session/Grid.h"
#include "data/profile/PlayerData.h"
#include "engine/base/Statics.h"
#include "match/character/model/Character.h"
#include "match/referee/CharactersManager.h"
#include "profile/controller/PlayerController.h"

namespace {

const engine::StaticReset forgetDeviceType{[] { ControlsSettings::OverrideDeviceType.reset(); }};

}  // namespace

Data::HintsData* ControlsSettings::Hints() {
    if (Grid::PLC && Grid::PLC->PlayerData) return &Grid::PLC->Hints();

    // A developer scene has no login.
    Character* player = Grid::CHM ? Grid::CHM->PlayerCharacter() : nullptr;
    return player ? &player->PlayerData()->Hints : nullptr;
}
