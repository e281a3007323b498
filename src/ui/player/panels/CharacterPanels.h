#pragma once

#include "engine/ui/files/LayoutClass.h"
#include "engine/ui/graphics/Text.h"

/// A text that stays over a thing of the scene. It is hidden while it has no thing to follow, and while that is behind
/// the camera.
class SceneLabel : public engine::UiComponent {
public:
    void SetText(std::string text) const { _text->Set(std::move(text)); }
    /// Keeps the label at the target. `offset` is in metres of the world.
    void Follow(const engine::Transform& target, const glm::vec3& offset);
    void SetShown(bool isShown) { _isShown = isShown; }

    int Order() const override { return engine::order::Projections; }

    template <class V> static void Fields(V& v) {
        v("_text", &SceneLabel::_text);
        v("_body", &SceneLabel::_body);
    }

private:
    void OnLateFrame() override;

    engine::Ref<engine::Text> _text;
    engine::Ref<engine::SceneObject> _body, _target;
    glm::vec3 _offset{0};
    bool _isShown = false;
};

/// The texts over the people and things of the club: the names of the two club members, a "?" over the opponent of the
/// quick match, and the gamepad's buttons. Without an interface the functions do nothing.
class CharacterPanels : public engine::Component {
public:
    /// The things in the club that a button of the gamepad opens. Values can be combined.
    enum GamepadClubHotkey {
        None = 0,
        LeagueBoard = 1,
        PlayerCharacter = 2,
        CoachCharacter = 4,
        ClubBuilding = 8,
        QuickMatchCharacter = 16,
        All = 31
    };

    // These three set a label's text and target, but do not show it. Text from another player is shown literally, never
    // read as markup.
    static void SetQuickMatchText(const engine::Transform& target, std::string_view text);
    static void SetClubMemberText_1(const engine::Transform& target, std::string_view text);
    static void SetClubMemberText_2(const engine::Transform& target, std::string_view text);

    static void ShowQuickMatchText(bool isShown);
    static void ShowClubMemberTexts(bool isShown);
    static void DisableAllCharacterPanels();

    /// Shows the buttons of these things, and hides the others.
    static void SetGamepadHotkeyIconState(GamepadClubHotkey hotkeys);

    template <class V> static void Fields(V& v) {
        v("_quickCharacterText", &CharacterPanels::_quickCharacterText);
        v("_clubMemberText_1", &CharacterPanels::_clubMemberText_1);
        v("_clubMemberText_2", &CharacterPanels::_clubMemberText_2);
        v("_leagueBoarGamepadText", &CharacterPanels::_leagueBoarGamepadText);
        v("_clubGamepadText", &CharacterPanels::_clubGamepadText);
        v("_coachCharacterGamepadText", &CharacterPanels::_coachCharacterGamepadText);
        v("_playerCharacterGamepadText", &CharacterPanels::_playerCharacterGamepadText);
        v("_quickMatchCharacterGamepadText", &CharacterPanels::_quickMatchCharacterGamepadText);
    }

private:
    void OnCreate() override { _instance = this; }
    static void Prepare(SceneLabel& label, const engine::Transform& target, std::string_view text);
    void ShowHotkeys(GamepadClubHotkey hotkeys);

    static inline engine::Ref<CharacterPanels> _instance;

    engine::Ref<SceneLabel> _quickCharacterText, _clubMemberText_1, _clubMemberText_2;
    engine::Ref<SceneLabel> _leagueBoarGamepadText, _clubGamepadText, _coachCharacterGamepadText,
        _playerCharacterGamepadText, _quickMatchCharacterGamepadText;
};
