#pragma once

#include "engine/ui/files/LayoutClass.h"
#include "ui/framework/tabs/TabToggle.h"
#include "ui/framework/windows/UIWindow.h"

namespace Data {
struct EquipmentItemData;
struct RacketInfo;
}  // namespace Data

namespace UI::Player {

class CharacterTabPage;
class EquipmentTabPage;
class SkillsTabPage;
class StyleTabPage;

/// Where the player spends what was won. It stands beside their character, on whom its pages preview every choice. The
/// open page is asked before the window closes, and may put that off.
class PlayerWindow : public UIWindow {
public:
    /// What a hint wants the player to look at first. Closing the window forgets it.
    static inline const Data::RacketInfo* OfferedRacket = nullptr;
    static inline const Data::EquipmentItemData* OfferedShoes = nullptr;

    /// On the skills, with the camera on the character.
    static PlayerWindow& Show();
    /// For a lesson: the camera and the other windows stay as they are.
    static PlayerWindow& ShowNoFocus();
    // With this item selected, or with none if its list lacks it.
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
    engine::SceneObject& MisclickArea() const { return *_misclickArea; }

    bool ProcessInput() override;

    template <class V> static void Fields(V& v) {
        UIWindow::Fields(v);
        v("_skillsTabHeader", &PlayerWindow::_skillsTabHeader);
        v("_characterTabHeader", &PlayerWindow::_characterTabHeader);
        v("_equipmentTabHeader", &PlayerWindow::_equipmentTabHeader);
        v("_styleTabHeader", &PlayerWindow::_styleTabHeader);
        v("_trophiesTabHeader", &PlayerWindow::_trophiesTabHeader);
        v("_misclickArea", &PlayerWindow::_misclickArea);
        v("_budgetHost", &PlayerWindow::_budgetHost);
    }

private:
    static PlayerWindow& OpenBesideCharacter(bool focus);
    void OnCreate() override;
    void OnOpened() override;
    void OnClosing(WindowClosingEventArgs& args) override;
    void OnClosed() override;
    void OnClicked() override;

    engine::Ref<TabToggle> _skillsTabHeader, _characterTabHeader, _equipmentTabHeader, _styleTabHeader,
        _trophiesTabHeader;
    engine::Ref<engine::SceneObject> _misclickArea, _budgetHost;
};

}  // namespace UI::Player
