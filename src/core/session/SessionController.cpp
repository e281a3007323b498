#include "core/session/SessionController.h"

#include "core/diagnostics/BackendLog.h"
#include "core/runtime/AutobugAssertation.h"
#include "core/util/ConvertUtility.h"
#include "data/catalogue/CharacterSkinInfo.h"
#include "data/profile/PlayerData.h"
#include "data/rules/Ownership.h"
#include "match/character/model/Character.h"
#include "match/character/model/CharacterBody.h"
#include "match/character/model/CharacterEquipment.h"
#include "match/referee/Judge.h"

void SessionController::OnCreate() {
    WhileAlive += Judge::MatchEnd_E.Connect(this, &SessionController::OnMatchEnded, MatchListenerOrder::Session);
}

void SessionController::SetGamePaused(bool isPaused) {
    if (isPaused == IsGamePaused()) return;

    _pause = isPaused ? engine::Time().Pause("Game paused") : engine::Clock::Hold();
    UpdateTimeScale();
    BackendLog::Send(LogEvent::session, isPaused ? "Pause" : "Resume");
    GamePaused.Raise(isPaused);
}

void SessionController::SetOverlayActive(bool isActive) {
    _isOverlayActive = isActive;
    UpdateTimeScale();
}

void SessionController::UpdateTimeScale() {
    _overlay = _isOverlayActive ? engine::Time().Pause("Overlay") : engine::Clock::Hold();
}

void SessionController::SetTimescale(float timeScale) {
    if (timeScale == _timeScale) return;

    _timeScale = timeScale;
    engine::Time().SetBase(timeScale);
    engine::Time().SetOverride(std::nullopt);
    if (IsGamePaused()) return;

    _overlay.Release();
    TimeScaleEvent.Raise(timeScale);
}

void SessionController::SetupCharacter(Character& character, const PlayerData& playerData) {
    const CharacterParams& looks = playerData.PlayerCharacterParams;
    character.SplitBody();
    character.SetBodyItems(PlayerDataUtility::GetSkin(playerData).Type, looks.ClothesTop, looks.ClothesBottom,
                           looks.Shoes);

    CharacterBody& body = *character.Body();
    for (const int slot : {0, 1}) {
        body.SetBodyClothingColor(slot, ConvertUtility::int2Color(looks.TopColors[slot]));
        body.SetLegsClothingColor(slot, ConvertUtility::int2Color(looks.BottomColors[slot]));
        body.SetShoesColor(slot, ConvertUtility::int2Color(looks.ShoesColors[slot]));
    }
    character.CombineBody();
    character.Equipment()->ChangeRacket(looks.UsedRacket());
}

void SessionController::OnMatchEnded() {
    AutobugAssertation::IsNotNull(CurrentMatch, "Current match cannot be null at MatchEnded");
    CurrentMatch->IsComplete = true;
    CurrentMatch = nullptr;
}
