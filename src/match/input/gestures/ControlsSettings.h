#pragma once

#include <optional>

namespace Data {
struct HintsData;
}

/// What the player or a developer has chosen about the controls.
struct ControlsSettings {
    /// A Gamepad::Style whose key pictures are shown, whatever gamepad is attached.
    static inline std::optional<int> OverrideDeviceType;

    /// The part of the profile that holds the swipe settings; none before there is a player.
    static Data::HintsData* Hints();
};
