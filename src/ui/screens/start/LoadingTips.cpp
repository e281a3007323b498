#include "ui/screens/start/LoadingTips.h"

#include <vector>

#include "core/session/Grid.h"
#include "core/text/LocalizationManager.h"
#include "data/catalogue/GameConfig.h"
#include "match/input/gamepad/GamepadControls.h"
#include "match/input/gamepad/GamepadTexts.h"
#include "profile/controller/PlayerController.h"

namespace LoadingTips {

namespace {

std::int32_t LevelOf(Data::GameplayActionId action) {
    return GameConfig::GetGameplayAction(action)->UnlockRequirements.PlayerLevel;
}

}  // namespace

std::string TipData::LocalizedText() const {
    std::string text = Action ? GamepadTexts::Text(TouchscreenKey, KeyboardKey, GamepadKey, *Action)
                              : LocalizationManager::Text(TouchscreenKey, KeyboardKey, GamepadKey);
    const bool isKnown = Grid::PLC && Grid::PLC->PlayerData;
    if (Level <= (isKnown ? Grid::PLC->PlayerLevel() : 0)) return text;

    return LocalizationManager::Format("tips.fromlevel", Level, text);
}

std::span<const TipData> AllTips() {
    // The preferences store the place of the last tip in this list.
    static const TipData tips[] = {
        {"tips.0", "tips.0.keyboard"},
        {"tips.1", "tips.1.keyboard"},
        {"tips.2", "tips.2.keyboard"},
        {"tips.3"},
        {"tips.24"},
        {"tips.4"},
        {"tips.5", "tips.5.keyboard"},
        {"tips.28", "tips.28.keyboard"},
        {"tips.6"},
        {.TouchscreenKey = "tips.7", .Level = LevelOf(Data::GameplayActionId::PowerShot)},
        {"tips.8"},
        {"tips.9"},
        {.TouchscreenKey = "tips.10", .Level = GameConfig::UnlockAIAgentPlayerLevel},
        {"tips.11"},
        {"tips.12"},
        {"tips.13"},
        {.TouchscreenKey = "tips.14", .IsFreeToPlayOnly = true},
        {"tips.25"},
        {"tips.15"},
        {"tips.16"},
        {.TouchscreenKey = "tips.17",
         .KeyboardKey = "tips.17.keyboard",
         .GamepadKey = "tips.17.gamepad",
         .Action = GamepadControls::QuickRecovery,
         .Level = LevelOf(Data::GameplayActionId::QuickRecovery)},
        {"tips.18", "tips.18.keyboard"},
        {"tips.19"},
        {"tips.20"},
        {"tips.21"},
        {"tips.22"},
        {.TouchscreenKey = "tips.23", .Level = GameConfig::UnlockJoinClanPlayerLevel},
        {"tips.26"},
        {"tips.27"},
    };
    return tips;
}

std::span<const TipData> PaidAppTips() {
    static const std::vector<TipData> tips = [] {
        std::vector<TipData> kept(AllTips().begin(), AllTips().end());
        std::erase_if(kept, std::mem_fn(&TipData::IsFreeToPlayOnly));
        return kept;
    }();
    return tips;
}

std::span<const TipData> Current() {
    const bool isPaidFor = Grid::PLC && Grid::PLC->PlayerData && Grid::PLC->PlayerData->Currency.IsAppPurchased;
    return isPaidFor ? PaidAppTips() : AllTips();
}

}  // namespace LoadingTips
