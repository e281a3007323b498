#pragma once

#include "engine/ui/controls/Button.h"
#include "ui/framework/tabs/TabToggle.h"
#include "ui/framework/windows/UIWindow.h"

namespace UI::Help {

/// Lets the player repeat the lessons, and leads to the controls, the game's pages and support.
class HelpWindow : public UIWindow {
public:
    static HelpWindow& Show();

    // The lessons
    void OnNewTrainingClicked();
    void OnTapTutorialClicked();
    void OnSwipeTimingTutorialClick();
    void OnSliceTutorialClicked();
    void OnLobTutorialClick();
    void OnMatchTutorialClicked();
    void OnCustomizationTutorialClicked();
    void OnSkillTutorialClicked();

    // More help
    void OnControlsClicked();
    void OnSupportClicked();
    void OnFaqClicked();
    void OnYoutubeClicked();
    void OnRedditClicked();

    bool ProcessInput() override { return CloseByGamepad(); }

    template <class V> static void Fields(V& v) {
        UIWindow::Fields(v);
        v("_tutorialTabHeader", &HelpWindow::_tutorialTabHeader);
        v("_skillsTutorialBtn", &HelpWindow::_skillsTutorialBtn);
        v("_sliceTutorialBtn", &HelpWindow::_sliceTutorialBtn);
        v("OnNewTrainingClicked", &HelpWindow::OnNewTrainingClicked);
        v("OnTapTutorialClicked", &HelpWindow::OnTapTutorialClicked);
        v("OnSwipeTimingTutorialClick", &HelpWindow::OnSwipeTimingTutorialClick);
        v("OnSliceTutorialClicked", &HelpWindow::OnSliceTutorialClicked);
        v("OnLobTutorialClick", &HelpWindow::OnLobTutorialClick);
        v("OnMatchTutorialClicked", &HelpWindow::OnMatchTutorialClicked);
        v("OnCustomizationTutorialClicked", &HelpWindow::OnCustomizationTutorialClicked);
        v("OnSkillTutorialClicked", &HelpWindow::OnSkillTutorialClicked);
        v("OnControlsClicked", &HelpWindow::OnControlsClicked);
        v("OnSupportClicked", &HelpWindow::OnSupportClicked);
        v("OnFaqClicked", &HelpWindow::OnFaqClicked);
        v("OnYoutubeClicked", &HelpWindow::OnYoutubeClicked);
        v("OnRedditClicked", &HelpWindow::OnRedditClicked);
    }

private:
    void OnOpened() override;

    engine::Ref<TabToggle> _tutorialTabHeader;
    engine::Ref<engine::Button> _skillsTutorialBtn, _sliceTutorialBtn;
};

/// What every key, button and gesture does.
class ControlsHelpWindow : public UIWindow {
public:
    static ControlsHelpWindow& Show();

    bool ProcessInput() override { return CloseByGamepad(); }
};

}  // namespace UI::Help
