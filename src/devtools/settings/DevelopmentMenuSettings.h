#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "core/util/IUIControlable.h"
#include "match/input/CommanderTypes.h"

class Character;

/// Who commands one character, and the settings of its agent.
struct CharacterCommanderSettings {
    CommanderTypes CommanderType = CommanderTypes::Human;
    bool LearnAC = false;
    bool DisplayActionPoints = true;
    std::optional<std::string> KnowledgeFileStatus = "NOT Loaded";  // only shown: Apply ignores it
    bool IsGraphAgeEnabled = false;
    bool IsRLEnabled = false;

    static CharacterCommanderSettings Capture(Character& character);
    void Apply(Character& character) const;

    template <class V> static void Fields(V& v) {
        v("CommanderType", &CharacterCommanderSettings::CommanderType);
        v("LearnAC", &CharacterCommanderSettings::LearnAC);
        v("DisplayActionPoints", &CharacterCommanderSettings::DisplayActionPoints);
        v("KnowledgeFileStatus", &CharacterCommanderSettings::KnowledgeFileStatus);
        v("IsGraphAgeEnabled", &CharacterCommanderSettings::IsGraphAgeEnabled);
        v("IsRLEnabled", &CharacterCommanderSettings::IsRLEnabled);
    }
};

// The settings of the panels AISettingsUI and ShotCircleController, for each character of Grid::CHM that exists.

struct AISettingsState : IModelState {
    std::optional<CharacterCommanderSettings> TopPlayerSettings, BottomPlayerSettings;

    static AISettingsState Capture();
    void Apply() const;

    template <class V> static void Fields(V& v) {
        v("TopPlayerSettings", &AISettingsState::TopPlayerSettings);
        v("BottomPlayerSettings", &AISettingsState::BottomPlayerSettings);
    }
};

struct ShotCircleControllerState : IModelState {
    bool IsBottomCharacterUseShotCircle = false;
    bool IsTopCharacterUseShotCircle = false;

    static ShotCircleControllerState Capture();
    void Apply() const;

    template <class V> static void Fields(V& v) {
        v("IsBottomCharacterUseShotCircle", &ShotCircleControllerState::IsBottomCharacterUseShotCircle);
        v("IsTopCharacterUseShotCircle", &ShotCircleControllerState::IsTopCharacterUseShotCircle);
    }
};

/// The developers' switches that change how a match is played. Every recording has them in its header, so this must
/// work without the developers' menu. Settings that are absent change nothing.
struct DevelopmentMenuSettings {
    std::optional<::AISettingsState> AISettingsState;
    std::optional<::ShotCircleControllerState> ShotCircleControllerState;

    /// Empty until both characters exist.
    static DevelopmentMenuSettings Capture();
    void Apply() const;

    void SetDisplayActionPoints(bool isDisplayed);

    /// As XML. Parse logs a text that cannot be read, and returns settings that change nothing.
    std::string ToString() const;
    static DevelopmentMenuSettings Parse(std::string_view text);

    template <class V> static void Fields(V& v) {
        v("AISettingsState", &DevelopmentMenuSettings::AISettingsState);
        v("ShotCircleControllerState", &DevelopmentMenuSettings::ShotCircleControllerState);
    }
};
