#pragma once

#include "engine/ui/files/LayoutClass.h"
#include "ui/framework/tabs/TabToggle.h"
#include "ui/framework/windows/UIWindow.h"

namespace Data {
struct RacketInfo;
}

namespace UI::Player {

class EquipmentTabPage;
class SkillsTabPage;

/// Where the player spends what was won. It stands beside their character, on whom its pages preview every choice. The
/// open page is asked before the window closes, and may put that off.
class PlayerWindow : public UIWindow {
public:
    /// What a hint wants the player to look at first. Closing the window forgets it.
    static inline const Data::RacketInfo* OfferedRacket = nullptr;

    /// On the skills, with the camera on the character.
    static PlayerWindow& Show();
    /// For a lesson: the camera and the other windows stay as they are.
    static PlayerWindow& ShowNoFocus();
    /// With this racket selected, or with none if the list lacks it.
    static PlayerWindow& Show(const Data::RacketInfo& racket);

    TabToggle& SkillsTabHeader() const { return *_skillsTabHeader; }
    TabToggle& EquipmentTabHeader() const { return *_equipmentTabHeader; }
    TabToggle& TrophiesTabHeader() const { return *_trophiesTabHeader; }
    TabToggle* ActiveTabToggle() const;
    SkillsTabPage& SkillsTab() const;
    EquipmentTabPage& EquipmentTab() const;
    engine::SceneObject& MisclickArea() const { return *_misclickArea; }

    bool ProcessInput() override;

    template <class V> static void Fields(V& v) {
        UIWindow::Fields(v);
        v("_skillsTabHeader", &PlayerWindow::_skillsTabHeader);
        v("_equipmentTabHeader", &PlayerWindow::_equipmentTabHeader);
        v("_trophiesTabHeader", &PlayerWindow::_trophiesTabHeader);
        v("_misclickArea", &PlayerWindow::_misclickArea);
        v("_budgetHost", &PlayerWindow::_budgetHost);
    }

private:
    static PlayerWindow& OpenBesideCharacter(bool focus);
    void OnOpened() override;
    void OnClosing(WindowClosingEventArgs& args) override;
    void OnClosed() override;
    void OnClicked() override;

    engine::Ref<TabToggle> _skillsTabHeader, _equipmentTabHeader, _trophiesTabHeader;
    engine::Ref<engine::SceneObject> _misclickArea, _budgetHost;
};

}  // namespace UI::Player
