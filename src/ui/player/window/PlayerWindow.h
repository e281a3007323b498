#pragma once

#include "engine/ui/files/LayoutClass.h"
#include "ui/framework/tabs/TabToggle.h"
#include "ui/framework/windows/UIWindow.h"
#include "ui/player/window/CharacterPreview.h"

namespace Data {
struct EquipmentItemData;
struct RacketInfo;
}  // namespace Data

namespace UI::Player {

class CharacterTabPage;
class EquipmentTabPage;
class SkillsTabPage;
class StyleTabPage;

/// The window in which the player spends what they have won: skills, gear, clothes. It stands beside their character,
/// who shows every choice at once. The window asks the open page before it closes, and the page may delay that.
class PlayerWindow : public UIWindow {
public:
    /// The items that a hint wants the player to look at first. They are forgotten when the window closes.
    static inline const Data::RacketInfo* OfferedRacket = nullptr;
    static inline const Data::EquipmentItemData* OfferedShoes = nullptr;

    /// Opens on the skills, with the camera on the character.
    static PlayerWindow& Show();
    /// Opens for a lesson: the camera and the other windows stay as they are.
    static PlayerWindow& ShowNoFocus();
    // Opens on the page of this item, with the item selected. If the list does not have it, nothing is selected.
    static PlayerWindow& Show(const Data::RacketInfo& racket);
    static PlayerWindow& Show(const Data::EquipmentItemData& shoes);

    TabToggle& SkillsTabHeader() const { return *_skillsTabHeader; }
    TabToggle& CharacterTabHeader() const { return *_characterTabHeader; }
    TabToggle& EquipmentTabHeader() const { return *_equipmentTabHeader; }
    TabToggle& StyleTabHeader() const { return *_styleTabHeader; }
    TabToggle& TrophiesTabHeader() const { return *_trophiesTabHeader; }
    TabToggle* ActiveTabToggle() const;
    SkillsTabPage& SkillsTab() const;
    CharacterTabPage& CharacterTab() const;
    EquipmentTabPage& EquipmentTab() const;
    StyleTabPage& StyleTab() const;
    // Clicking either closes the window: the free room beside it, or its cross.
    engine::SceneObject& MisclickArea() const { return *_misclickArea; }
    engine::SceneObject& CloseButton() const { return *_closeButton; }

    bool ProcessInput() override { return CloseByGamepad(); }

    template <class V> static void Fields(V& v) {
        UIWindow::Fields(v);
        v("_skillsTabHeader", &PlayerWindow::_skillsTabHeader);
        v("_characterTabHeader", &PlayerWindow::_characterTabHeader);
        v("_equipmentTabHeader", &PlayerWindow::_equipmentTabHeader);
        v("_styleTabHeader", &PlayerWindow::_styleTabHeader);
        v("_trophiesTabHeader", &PlayerWindow::_trophiesTabHeader);
        v("_misclickArea", &PlayerWindow::_misclickArea);
        v("CloseButton", &PlayerWindow::_closeButton);
        v("_budgetHost", &PlayerWindow::_budgetHost);
    }

private:
    static PlayerWindow& OpenBesideCharacter(bool focus);
    void OnCreate() override;
    void OnOpened() override;
    void OnClosing(WindowClosingEventArgs& args) override;
    void OnClosed() override;
    void OnClicked() override;
    void OnFrame() override { CharacterPreview::FollowScreen(); }

    engine::Ref<TabToggle> _skillsTabHeader, _characterTabHeader, _equipmentTabHeader, _styleTabHeader,
        _trophiesTabHeader;
    engine::Ref<engine::SceneObject> _misclickArea, _closeButton, _budgetHost;
};

}  // namespace UI::Player
