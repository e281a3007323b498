#pragma once

#include <string>

#include "data/catalogue/Requirements.h"

namespace Data {

enum class GameplayActionId {
    None,
    RunaroundForehand,
    HalfVolley,
    JumpingSmash,
    FullstretchVolley,
    QuickRecovery,
    Slice,
    PowerShot
};
ENUM_NAMES(GameplayActionId, None, RunaroundForehand, HalfVolley, JumpingSmash, FullstretchVolley, QuickRecovery, Slice,
           PowerShot)

/// A stroke or a move that the player learns at some level: GameConfig::GameplayActions.
struct GameplayActionInfo {
    GameplayActionId Id = GameplayActionId::None;
    Requirements UnlockRequirements;
    std::string IconPath;  // in assets/ui/icons/actions
    std::string NameKey;
    std::string DescriptionKey;
    std::string DescriptionKeyKeyboard;  // empty where the wording suits any device
    bool IsHidden = false;               // the roadmap does not list it

    static const GameplayActionInfo& Slice();
    static const GameplayActionInfo& PowerShot();

    std::string LocalizedName() const;
    std::string LocalizedDescription() const;
};

}  // namespace Data
