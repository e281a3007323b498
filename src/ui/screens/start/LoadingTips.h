#pragma once

#include <optional>
#include <span>
#include <string>
#include <string_view>

#include "match/input/gamepad/GamepadKey.h"

/// The tips that the loading screen shows, one after the other.
namespace LoadingTips {

struct TipData {
    std::string_view TouchscreenKey;
    std::string_view KeyboardKey;  // this and the next are empty where one wording suits every device
    std::string_view GamepadKey;
    std::optional<GamepadAction> Action;  // the pictures of its buttons are part of the gamepad's wording
    bool IsFreeToPlayOnly = false;

    std::string LocalizedText() const;
};

std::span<const TipData> AllTips();
std::span<const TipData> PaidAppTips();

/// The tips for this player: those about free play are left out for somebody who has bought the game.
std::span<const TipData> Current();

}  // namespace LoadingTips
