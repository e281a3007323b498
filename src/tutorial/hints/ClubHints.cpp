#include "core/session/Grid.h"
#include "core/text/LocalizationManager.h"
#include "engine/ui/files/LayoutClass.h"
#include "match/input/gamepad/GamepadControls.h"
#include "presentation/club/ClubBuilding.h"
#include "presentation/club/EnviromentController.h"
#include "tutorial/TutorialPointer.h"
#include "tutorial/hints/HintStep.h"
#include "ui/competition/clan/ClanSearchPage.h"
#include "ui/competition/clan/ClanTabPage.h"
#include "ui/competition/clan/ClubWindow.h"
#include "ui/framework/windows/WindowWaits.h"
#include "ui/screens/main/MainScreen.h"

// The hints that lead to the club: to join one, and to make room in one's own.

namespace Tutorial::Adaptive {

using UI::Club::ClubWindow;

constexpr std::string_view ClubWindowId = "ClubWindow";

namespace {
void PointToClubBuilding() {
    const ClubBuilding* building = Grid::ENV->ClubBuilding();
    AutobugAssertation::IsNotNull(building, "clubBuilding != null");
    TutorialPointer::Instance->PointToWorldPosition(building->Transform().Position(),
                                                    TutorialPointerAnimation::FastTap);
}
}  // namespace

namespace JoinClan {

class OpenClubWindowStep : public HintStep {
public:
    OpenClubWindowStep() : HintStep({"JoinClub", 1}) {}

private:
    std::optional<Message> GetMessage() override {
        return Message{LocalizationManager::Text("tutorial.adaptive.joinclan"), MessageLayout::BottomRight};
    }

    void Guide() override {
        PointToClubBuilding();
        ShowGamepadHint("tutorial.adaptive.clubmenu.gamepadhint", GamepadControls::ClubWindow, {-50, 0});
        AllowHotkeys();
        CompleteWithWindow(ClubWindowId);
        SkipOn(Screens::MainScreen::MainMenuButtonClicked);
    }

    void DoCloseStep(bool isSkipped) override {
        HintStep::DoCloseStep(isSkipped);
        if (!isSkipped) OpenNext(TutorialStepId::AdaptiveJoinClanClan);
    }
};

/// The base of the steps inside the window. The next one opens at the very moment when this one closes.
class ClubWindowStep : public HintStep {
protected:
    ClubWindowStep(Report report, std::optional<TutorialStepId> next) : HintStep(report), _next(next) {}

    static const ClubWindow& Window() {
        const auto* clubWindow = Opened<ClubWindow>(ClubWindowId);
        AutobugAssertation::IsNotNull(clubWindow, "clubWindow != null");
        return *clubWindow;
    }

    void DoCloseStep(bool isSkipped) override {
        HintStep::DoCloseStep(isSkipped);
        if (!isSkipped && _next) OpenNext(*_next);
    }

private:
    const std::optional<TutorialStepId> _next;
};

class OpenClanTabStep : public ClubWindowStep {
public:
    OpenClanTabStep() : ClubWindowStep({"JoinClub", 2}, TutorialStepId::AdaptiveJoinClanJoin) {}

private:
    void Guide() override {
        const ClubWindow& window = Window();
        PointToTab(window.ClanTabHeader());
        CompleteWithTab(window.ClanTabHeader());
        // Only this window counts: the message of the step before is closing at this moment.
        WhileOpen += UIWindow::WindowClosed.Connect([this](const UI::WindowEventArgs& closed) {
            if (closed.Window.Name() == ClubWindowId) SkipStep();
        });
    }
};

/// The player can press the button, or choose the tab to which it leads.
class ClickJoinStep : public ClubWindowStep {
public:
    ClickJoinStep() : ClubWindowStep({"JoinClub", 3}, TutorialStepId::AdaptiveJoinClanFind) {}

private:
    void Guide() override {
        const ClubWindow& window = Window();
        engine::Button& join = window.ClanTab().NoClanPage().JoinClanButton();
        TutorialPointer::Instance->PointTo(join, {48, -48});
        CompleteOn(join.Clicked_E);
        CompleteWithPage(window.SearchTab());
        SkipOn(UIWindow::WindowClosed);
    }
};

class ClickFindStep : public ClubWindowStep {
public:
    ClickFindStep() : ClubWindowStep({"JoinClub", 4, /*IsLast*/ true}, {}) {}

private:
    void Guide() override {
        const ClubWindow& window = Window();
        engine::Button& search = window.SearchTab().SearchPage().SearchButton();
        TutorialPointer::Instance->PointTo(search);
        CompleteOn(search.Clicked_E);
        SkipOn(window.SearchTab().Closed);
        SkipOn(UIWindow::WindowClosed);
    }
};

}  // namespace JoinClan

// Room in the player's own club

class ExpandClanOpenClubStep : public HintStep {
public:
    ExpandClanOpenClubStep() : HintStep({"ExpandClan", 1, /*IsLast*/ true}) {}

private:
    std::optional<Message> GetMessage() override {
        return Message{LocalizationManager::Text("tutorial.expandclan.club"), MessageLayout::BottomRight};
    }

    void Guide() override {
        PointToClubBuilding();
        WhileOpen += UIWindow::WindowOpened.Connect(
            [this](const UI::WindowEventArgs& opened) { End(opened.Window.Type == WindowType::club); });
        SkipOn(Screens::MainScreen::MainMenuButtonClicked);
        SkipOn(UI::UIScreen::CurrentScreenChanged);
    }
};

/// Explains the button that makes the club larger, until the player has read the text or left the window.
class ExpandClanPressExpandStep : public TutorialBasicStep {
private:
    engine::Routine Waiting() override {
        UIWindow* club = UIManager::GetOpenedWindow(ClubWindowId);
        if (!club) {
            SkipStep();
            co_return;
        }
        const WaitForShowing showing(
            OpenMessageWindow("tutorial.expandclan.expand", MessageLayout::BottomLeft, MessageButtons::SkipButton));
        co_await showing;

        WhileOpen += club->Closed.Connect([this] { CloseStepRequest(); });
    }
};

namespace {
const engine::LayoutClass<JoinClan::OpenClubWindowStep> openClubWindowStepClass{"JoinClan.OpenClubWindowStep"};
const engine::LayoutClass<JoinClan::OpenClanTabStep> openClanTabStepClass{"JoinClan.OpenClanTabStep"};
const engine::LayoutClass<JoinClan::ClickJoinStep> clickJoinStepClass{"JoinClan.ClickJoinStep"};
const engine::LayoutClass<JoinClan::ClickFindStep> clickFindStepClass{"JoinClan.ClickFindStep"};
const engine::LayoutClass<ExpandClanOpenClubStep> expandClanOpenClubStepClass{"ExpandClanOpenClubStep"};
const engine::LayoutClass<ExpandClanPressExpandStep> expandClanPressExpandStepClass{"ExpandClanPressExpandStep"};
}  // namespace

}  // namespace Tutorial::Adaptive
