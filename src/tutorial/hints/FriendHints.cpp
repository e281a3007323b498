#include "core/session/Grid.h"
#include "core/text/LocalizationManager.h"
#include "data/catalogue/GameConfig.h"
#include "data/items/RewardText.h"
#include "engine/ui/files/LayoutClass.h"
#include "match/input/gamepad/GamepadControls.h"
#include "profile/controller/PlayerController.h"
#include "profile/offers/HintRules.h"
#include "services/facebook/IFacebookService.h"
#include "tutorial/TutorialPointer.h"
#include "tutorial/hints/MenuHintSteps.h"
#include "ui/competition/friends/FriendsWindow.h"
#include "ui/screens/main/MainScreen.h"

// The hints that lead to the friends: to invite them, and to link the account through which they are found.

namespace Tutorial::Adaptive {

constexpr std::string_view FriendsWindowId = "FriendsWindow";

/// The base of the steps that point at the button that links the account, or logs in to it.
class FriendsLinkStep : public HintStep {
protected:
    using HintStep::HintStep;

    void PointToLinkButton(const UI::Friends::FriendsWindow& window) {
        TutorialPointer::Instance->PointTo(window.LinkButton());
        CompleteOn(window.LinkButton().Clicked_E);
        SkipOn(UIWindow::WindowClosed);
    }
};

namespace InviteFriends {

class OpenMainMenuStep : public Tutorial::OpenMainMenuStep {
public:
    OpenMainMenuStep() : Tutorial::OpenMainMenuStep({"InviteFriends", 1}) {}

private:
    std::optional<Message> GetMessage() override {
        return Say(LocalizationManager::Text("tutorial.adaptive.invitefriends"));
    }
    void OnAfterStepClose(bool isSkipped) override {
        if (!isSkipped) OpenNext(TutorialStepId::AdaptiveInviteFriendsFriends);
    }
};

class OpenFriendsWindowStep : public OpenFromMenuStep {
public:
    OpenFriendsWindowStep() : OpenFromMenuStep({"InviteFriends", 2}, WindowType::friends, FriendsWindowId, {32, 0}) {}

private:
    void OnAfterStepClose(bool isSkipped) override {
        if (isSkipped) return;

        OpenNext(Grid::Facebook().IsLoggedIn() ? TutorialStepId::AdaptiveInviteFriendsInvite
                                               : TutorialStepId::AdaptiveInviteFriendsLogin);
    }
};

class LoginStep : public FriendsLinkStep {
public:
    LoginStep() : FriendsLinkStep({"InviteFriends", 3, /*IsLast*/ true}) {}

private:
    void Guide() override {
        const auto* window = Opened<UI::Friends::FriendsWindow>(FriendsWindowId);
        AutobugAssertation::IsNotNull(window, "_friendsWindow != null");
        PointToLinkButton(*window);
    }
};

/// Shows nothing, so that the player can use the list, and ends when the window closes.
class ClickInviteStep : public HintStep {
public:
    ClickInviteStep() : HintStep({"InviteFriends", 3, /*IsLast*/ true}) {}

private:
    void Guide() override {
        AutobugAssertation::IsNotNull(Opened<UI::Friends::FriendsWindow>(FriendsWindowId), "friendsWindow != null");
        SkipOn(UIWindow::WindowClosed);
    }
};

}  // namespace InviteFriends

// The account's link

class LinkFacebookOpenMenuStep : public OpenMainMenuStep {
public:
    LinkFacebookOpenMenuStep() : OpenMainMenuStep({.Hint = "Facebook", .Stage = {}}) {}

private:
    /// There are three wordings, which are used by turns.
    static std::string GetMessageText(int showTime) {
        constexpr std::string_view keys[] = {"tutorial.adaptive.linkfacebook.openmenu.alt1.format",
                                             "tutorial.adaptive.linkfacebook.openmenu.format",
                                             "tutorial.adaptive.linkfacebook.openmenu.alt0.format"};
        return LocalizationManager::Format(keys[showTime % std::size(keys)],
                                           RewardToString(GameConfig::LinkFacebookReward));
    }

    std::optional<Message> GetMessage() override {
        return Say(GetMessageText(Hints::HintRules::LinkFacebook->GetTriggerCount(*Grid::PLC->PlayerData)));
    }

    void Guide() override {
        if (!Screens::MainScreen::Current()) return SkipStep();

        OpenMainMenuStep::Guide();
        AllowHotkeys();
        ShowGamepadHint("tutorial.adaptive.linkfacebook.openmenu.gamepadhint", GamepadControls::MainMenu, {50, 0},
                        {0, 1}, /*displayPointer*/ true);
    }
};

class LinkFacebookOpenFriendsWindowStep : public OpenFromMenuStep {
public:
    LinkFacebookOpenFriendsWindowStep()
        : OpenFromMenuStep({.Hint = "Facebook", .Stage = {}}, WindowType::friends, FriendsWindowId, {}) {}

private:
    std::optional<Message> GetMessage() override {
        return Message{LocalizationManager::Text("tutorial.adaptive.linkfacebook.openwindow"),
                       MessageLayout::BottomLeft, MessageButtons::SkipButton};
    }

    void Guide() override { Screens::MainScreen::Current() ? OpenFromMenuStep::Guide() : SkipStep(); }
};

class LinkFacebookPressLinkStep : public FriendsLinkStep {
public:
    LinkFacebookPressLinkStep() : FriendsLinkStep({.Hint = "Facebook", .Stage = {}, .IsLast = true}) {}

private:
    std::optional<Message> GetMessage() override {
        return Message{LocalizationManager::Text("tutorial.adaptive.linkfacebook.presslink"), MessageLayout::TopLeft,
                       MessageButtons::SkipButton};
    }

    void Guide() override {
        const auto* window = Opened<UI::Friends::FriendsWindow>(FriendsWindowId);
        window ? PointToLinkButton(*window) : SkipStep();
    }
};

namespace {
const engine::LayoutClass<InviteFriends::OpenMainMenuStep> inviteMainMenuStepClass{"InviteFriends.OpenMainMenuStep"};
const engine::LayoutClass<InviteFriends::OpenFriendsWindowStep> inviteFriendsWindowStepClass{
    "InviteFriends.OpenFriendsWindowStep"};
const engine::LayoutClass<InviteFriends::LoginStep> loginStepClass{"InviteFriends.LoginStep"};
const engine::LayoutClass<InviteFriends::ClickInviteStep> clickInviteStepClass{"InviteFriends.ClickInviteStep"};
const engine::LayoutClass<LinkFacebookOpenMenuStep> linkOpenMenuStepClass{"LinkFacebookOpenMenuStep"};
const engine::LayoutClass<LinkFacebookOpenFriendsWindowStep> linkFriendsWindowStepClass{
    "LinkFacebookOpenFriendsWindowStep"};
const engine::LayoutClass<LinkFacebookPressLinkStep> linkPressLinkStepClass{"LinkFacebookPressLinkStep"};
}  // namespace

}  // namespace Tutorial::Adaptive
