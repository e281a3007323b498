#pragma once

#include <optional>

#include "core/types/PlayerCourtSides.h"
#include "data/catalogue/ClubTypes.h"
#include "data/profile/CharacterParams.h"

/// Lets a developer watch recordings in other clothes and in another club. `Grid::SEC->ReplayLookController`.
class RecordReplayLookController {
public:
    /// Whether the saved looks and the saved club are used. Callers must check this themselves.
    bool IsModifyRecordLook = false;

    /// Save how the player's own character looks now, to be shown as the recording's bottom or top player.
    void SaveBottomCharacterSettingsForBottomPlayer() { SavePlayersLook(_bottomCharacterParams); }
    void SaveBottomCharacterSettingsForTopPlayer() { SavePlayersLook(_topCharacterParams); }
    void SaveClubSettings();

    /// What was not saved stays as it was recorded.
    void ApplySavedCharacterParamsForPlayerSide(CharacterParams& params, PlayerCourtSides side) const;
    ClubTypes TryGetCustomClubType(ClubTypes recorded) const { return _clubType.value_or(recorded); }

private:
    static void SavePlayersLook(std::optional<CharacterParams>& look);

    std::optional<CharacterParams> _bottomCharacterParams, _topCharacterParams;
    std::optional<ClubTypes> _clubType;
};
