#include <gmock/gmock.h>

#include <set>

#include "core/session/match/MatchStarter.h"
#include "devtools/files/FileMenus.h"
#include "devtools/log/DynamicGameLog.h"
#include "devtools/menu/AISettingsUI.h"
#include "devtools/menu/MatchPanels.h"
#include "devtools/menu/NotificationsDevMenu.h"
#include "devtools/menu/ProfilePanels.h"
#include "devtools/menu/ServerPanels.h"
#include "engine/overlay/Overlay.h"
#include "engine/ui/events/EventSystem.h"
#include "match/referee/Judge.h"
#include "support/CareerRig.h"
#include "ui/framework/views/UIController.h"
#include "ui/framework/windows/UIManager.h"
#include "ui/framework/windows/UIScreen.h"

namespace {

using engine::OverlayPanel;
using testing::HasSubstr;

class DeveloperRig : public CareerRig {
public:
    DeveloperRig() {
        EditOnServer([](PlayerData& profile) { profile.IsDeveloper = true; });
    }
};

template <class Panel> Panel& PanelOf() {
    for (OverlayPanel* panel : OverlayPanel::All()) {
        if (auto* found = dynamic_cast<Panel*>(panel)) return *found;
    }
    throw engine::Exception("The panel is not there");
}

std::set<std::string> TitlesOfPanels() {
    std::set<std::string> titles;
    for (const OverlayPanel* panel : OverlayPanel::All()) titles.insert(panel->Title);
    return titles;
}

/// As a developer would who tries everything: each control once, and back again.
struct WorkOnce {
    void operator()(engine::overlay::Label*) const {}
    void operator()(engine::overlay::Button* button) const { button->Click(); }
    void operator()(engine::overlay::Toggle* toggle) const {
        const bool was = toggle->Value();
        toggle->Set(!was);
        toggle->Set(was);
    }
    void operator()(engine::overlay::Field* field) const { field->Enter("letters"); }
    void operator()(engine::overlay::Slider* slider) const {
        const float was = slider->Value();
        slider->Set(slider->Max);
        slider->Set(was);
    }
    void operator()(engine::overlay::Dropdown* dropdown) const {
        const int was = dropdown->Value();
        for (int i = 0; i < std::ssize(dropdown->Options); ++i) dropdown->Set(i);
        if (was >= 0) dropdown->Set(was);
    }
    void operator()(engine::overlay::List*) const {}
};

/// What ends the session, leaves the court or only reports a test error is tried elsewhere.
const std::set<std::string> Apart = {"Play against them",   "Move there",        "Report a test error",       "Watch",
                                     "Remove both players", "As fast as it can", "Play the next league match"};

void WorkEveryPanel(DeveloperRig& rig) {
    const std::vector<OverlayPanel*> panels(OverlayPanel::All().begin(), OverlayPanel::All().end());
    ASSERT_GT(panels.size(), 40);
    for (OverlayPanel* panel : panels) {
        if (panel->Group.empty() || panel->Group == "Engine" || panel->Group == "Log") continue;
        SCOPED_TRACE(panel->Title);
        panel->SetShown(true);
        rig.Frames(2);
        const auto controls = panel->Controls;
        for (const engine::overlay::Control& control : controls) {
            std::visit(
                [](auto* it) {
                    if constexpr (requires { it->IsInteractable; }) {
                        if (!it->IsInteractable) return;
                    }
                    if (!Apart.contains(it->Caption)) WorkOnce()(it);
                },
                control);
            rig.Frames(1);
        }
        panel->SetShown(false);
        rig.Frames(1);
    }
    Grid::SEC->SetGamePaused(false);
}

}  // namespace

TEST(DeveloperTools, EveryPanelWorksInTheClubAndInAMatch) {
    DeveloperRig rig;
    rig.Run("allow letters\nallow \"Incorrect Swipe Input\"");
    WorkEveryPanel(rig);
    rig.Run("wait 3\nhome");

    Grid::SEC->Matches().StartFreeHitsMatch();
    rig.Run("wait screen = MatchScreen within 30\nwait 2");
    WorkEveryPanel(rig);
    rig.Run("wait 1\nexpect screen = MatchScreen");
}

TEST(DeveloperTools, AnOrdinaryAccountHasNoneOfThemAndNoWayIn) {
    CareerRig rig;
    EXPECT_THAT(TitlesOfPanels(), testing::IsEmpty());
    rig.Run("click _menuButton hold 3\nwait 1\nexpect screen = MainScreen");
    EXPECT_EQ(Grid::UI->GetMenu(UIMenuTypes::Developer), nullptr);
    EXPECT_EQ(Grid::DynamicLog, nullptr);
}
