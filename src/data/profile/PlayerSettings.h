/*
 * Holds a player's settings with their defaults, and ties each one to the key under which it is
 * read and written.
 */
#pragma once

#include <optional>
#include <string>

namespace Data {

/// The settings that follow the account from device to device.
struct PlayerSettings {
    std::optional<std::string> Language;  // none: the device's
    bool IsAssistantEnabled = true;
    bool SwapAgentAndPowerShot = false;
    bool IsForceSaveFullRecording = false;
    bool IsUseSwipeVizualization = false;
    bool IsSwipeFilteringEnebled = false;
    bool IsCloseUpCameraEnebled = true;

    // Several keys differ from the member names. A member can be renamed freely, but a new key
    // would no longer match the settings already stored.
    template <class V> static void Fields(V& v) {
        v("Lang", &PlayerSettings::Language);
        v("Assistant", &PlayerSettings::IsAssistantEnabled);
        v("SwapControls", &PlayerSettings::SwapAgentAndPowerShot);
        v("ForceSaveFullRecordings", &PlayerSettings::IsForceSaveFullRecording);
        v("SwipeVizualization", &PlayerSettings::IsUseSwipeVizualization);
        v("SwipeFiltering", &PlayerSettings::IsSwipeFilteringEnebled);
        v("CloseUpCamera", &PlayerSettings::IsCloseUpCameraEnebled);
    }
};

}  // namespace Data
