#include "ui/player/panels/CharacterPanels.h"

#include "core/session/Grid.h"
#include "engine/render/Camera.h"
#include "match/character/model/Character.h"
#include "match/character/model/CharacterBody.h"
#include "match/input/gamepad/GamepadControls.h"
#include "match/referee/CharactersManager.h"
#include "presentation/club/ClubBuilding.h"
#include "presentation/club/EnviromentController.h"
#include "presentation/club/LeagueBoard.h"
#include "ui/framework/widgets/UISpriteManager.h"

namespace {

constexpr glm::vec3 OverHead{0, 0.3f, 0}, OverButton{0, 1, 0}, BeforeHouse{0, 1, 1};  // metres from what they follow

const engine::LayoutClass<SceneLabel> sceneLabelClass{"SceneLabel"};
const engine::LayoutClass<CharacterPanels> characterPanelsClass{"CharacterPanels"};

}  // namespace

void SceneLabel::Follow(const engine::Transform& target, const glm::vec3& offset) {
    _target = &target.Object();
    _offset = offset;
}

void SceneLabel::OnLateFrame() {
    const engine::Camera* camera = _isShown && _target ? engine::Camera::Main() : nullptr;
    const glm::vec3 place =
        camera ? camera->WorldToScreen(_target->Transform().ShownPosition() + _offset) : glm::vec3(0);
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
    const auto followBody = [](SceneLabel& label, const BaseCharacter* character) {
        if (character && character->Body()) label.Follow(character->Body()->BodyCenter(), OverButton);
    };

    const auto* board = Grid::ENV->LeagueBoard();
    if (show(*_leagueBoarGamepadText, LeagueBoard, GamepadControls::LeagueWindow) && board)
        _leagueBoarGamepadText->Follow(board->Board(), OverButton);
    const auto* house = Grid::ENV->ClubBuilding();
    if (show(*_clubGamepadText, ClubBuilding, GamepadControls::ClubWindow) && house)
        _clubGamepadText->Follow(house->HudHost(), BeforeHouse);
    if (show(*_coachCharacterGamepadText, CoachCharacter, GamepadControls::CoachWindow))
        followBody(*_coachCharacterGamepadText, Grid::CHM->OpponentCharacter());
    if (show(*_playerCharacterGamepadText, PlayerCharacter, GamepadControls::PlayerWindow))
        followBody(*_playerCharacterGamepadText, Grid::CHM->PlayerCharacter());
    show(*_quickMatchCharacterGamepadText, QuickMatchCharacter, GamepadControls::QuickMatchWindow);
}
