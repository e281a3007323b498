#include "ui/player/panels/CharacterPanels.h"

#include "core/session/Grid.h"
#include "engine/render/Camera.h"
#include "match/character/model/Character.h"
#include "match/character/model/CharacterBody.h"
#include "match/input/gamepad/GamepadControls.h"
#include "match/referee/CharactersManager.h"
#include "presentation/club/ClubController.h"
#include "presentation/club/EnviromentController.h"
#include "ui/framework/widgets/UISpriteManager.h"

namespace {

constexpr float OverHead = 0.3f, OverButton = 1;  // metres

const engine::LayoutClass<SceneLabel> sceneLabelClass{"SceneLabel"};
const engine::LayoutClass<CharacterPanels> characterPanelsClass{"CharacterPanels"};

}  // namespace

void SceneLabel::Follow(const engine::Transform& target, float height) {
    _target = &target.Object();
    _height = height;
}

void SceneLabel::OnLateFrame() {
    const engine::Camera* camera = _isShown && _target ? engine::Camera::Main() : nullptr;
    const glm::vec3 place =
        camera ? camera->WorldToScreen(_target->Transform().ShownPosition() + glm::vec3(0, _height, 0)) : glm::vec3(0);
    _body->SetActive(place.z > 0);
    if (place.z > 0) Rectangle().SetScreenPosition(place);
}

void CharacterPanels::SetQuickMatchText(const engine::Transform& target, std::string_view text) {
    if (!_instance) return;

    Prepare(*_instance->_quickCharacterText, target, text);
    _instance->_quickMatchCharacterGamepadText->Follow(target, OverButton);
}

void CharacterPanels::SetClubMemberText_1(const engine::Transform& target, std::string_view text) {
    if (_instance) Prepare(*_instance->_clubMemberText_1, target, text);
}

void CharacterPanels::SetClubMemberText_2(const engine::Transform& target, std::string_view text) {
    if (_instance) Prepare(*_instance->_clubMemberText_2, target, text);
}

void CharacterPanels::Prepare(SceneLabel& label, const engine::Transform& target, std::string_view text) {
    label.SetText(engine::Text::Foreign(text));
    label.Follow(target, OverHead);
}

void CharacterPanels::ShowQuickMatchText(bool isShown) {
    if (_instance) _instance->_quickCharacterText->SetShown(isShown);
}

void CharacterPanels::ShowClubMemberTexts(bool isShown) {
    if (!_instance) return;

    _instance->_clubMemberText_1->SetShown(isShown);
    _instance->_clubMemberText_2->SetShown(isShown);
}

void CharacterPanels::DisableAllCharacterPanels() {
    ShowQuickMatchText(false);
    ShowClubMemberTexts(false);
}

void CharacterPanels::SetGamepadHotkeyIconState(GamepadClubHotkey hotkeys) {
    if (_instance) _instance->ShowHotkeys(hotkeys);
}

void CharacterPanels::ShowHotkeys(GamepadClubHotkey hotkeys) {
    const auto show = [hotkeys](SceneLabel& label, GamepadClubHotkey hotkey, GamepadAction action) {
        const bool isShown = (hotkeys & hotkey) != 0;
        label.SetShown(isShown);
        if (isShown) label.SetText(UISpriteManager::GetGamepadSpriteText(action));
        return isShown;
    };
    const auto followScenery = [](SceneLabel& label, std::string_view node) {
        const engine::SceneObject* object =
            label.HasTarget() || !Grid::ENV->Club() ? nullptr : Grid::ENV->Club()->Object().FindBelow(node);
        if (object) label.Follow(object->Transform(), OverButton);
    };
    const auto followBody = [](SceneLabel& label, const BaseCharacter* character) {
        if (character && character->Body()) label.Follow(character->Body()->BodyCenter(), OverButton);
    };

    if (show(*_leagueBoarGamepadText, LeagueBoard, GamepadControls::LeagueWindow))
        followScenery(*_leagueBoarGamepadText, "LeagueBoard");
    if (show(*_clubGamepadText, ClubBuilding, GamepadControls::ClubWindow))
        followScenery(*_clubGamepadText, "ClubBuildingHud");
    if (show(*_coachCharacterGamepadText, CoachCharacter, GamepadControls::CoachWindow))
        followBody(*_coachCharacterGamepadText, Grid::CHM->OpponentCharacter());
    if (show(*_playerCharacterGamepadText, PlayerCharacter, GamepadControls::PlayerWindow))
        followBody(*_playerCharacterGamepadText, Grid::CHM->PlayerCharacter());
    show(*_quickMatchCharacterGamepadText, QuickMatchCharacter, GamepadControls::QuickMatchWindow);
}
