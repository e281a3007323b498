#pragma once

#include <optional>
#include <span>
#include <string>
#include <string_view>

#include "match/input/gamepad/GamepadKey.h"

/// What the loading screen teaches, one tip after the other.
namespace LoadingTips {

struct TipData {
    std::string_view TouchscreenKey;
    std::string_view KeyboardKey;  // these two are empty where one wording suits any device
    std::string_view GamepadKey;
    std::optional<GamepadAction> Action;  // its pictures stand in the gamepad's wording
    bool IsFreeToPlayOnly = false;

    std::string LocalizedText() const;
};

std::span<const TipData> AllTips();
std::span<const TipData> PaidAppTips();

/// Those of this player's edition.
std::span<const TipData> Current();

}  // namespace LoadingTips
