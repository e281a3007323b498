#include "recording/replay/RecordReplayLookController.h"

#include "core/session/Grid.h"
#include "core/types/GameplayExtentions.h"
#include "data/profile/PlayerData.h"
#include "match/character/model/Character.h"
#include "match/referee/CharactersManager.h"
#include "presentation/club/EnviromentController.h"

void RecordReplayLookController::SavePlayersLook(std::optional<CharacterParams>& look) {
    if (Character* player = Grid::CHM ? Grid::CHM->PlayerCharacter() : nullptr) {
        look = player->PlayerData()->PlayerCharacterParams;
    }
}

void RecordReplayLookController::SaveClubSettings() {
    if (Grid::ENV) _clubType = Grid::ENV->CurrentClubType();
}

void RecordReplayLookController::ApplySavedCharacterParamsForPlayerSide(CharacterParams& params,
                                                                        PlayerCourtSides side) const {
    if (IsBottom(side) && _bottomCharacterParams) _bottomCharacterParams->CopyTo(params, /*copyLevels*/ false);
    if (IsTop(side) && _topCharacterParams) _topCharacterParams->CopyTo(params, /*copyLevels*/ false);
}
