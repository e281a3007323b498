#include "devtools/menu/TutorialDevMenu.h"

#include "devtools/menu/ProfileAccess.h"
#include "profile/offers/HintRules.h"
#include "tutorial/TutorialManager.h"
#include "ui/framework/views/UIController.h"
#include "ui/screens/main/MainScreen.h"

namespace UI::Developer_Menu {

TutorialDevMenu::TutorialDevMenu() : OverlayPanel("Profile", "Tutorial", {}) {
    using enum TutorialStepId;
    for (const auto& [caption, step] :
         {std::pair("Link Facebook", AdaptiveLinkFacebook), std::pair("Buy a racket", AdaptiveBuyRackets),
          std::pair("Play against yourself", AdaptivePlayMirror), std::pair("Buy shoes", AdaptivePurchaseShoes),
          std::pair("Use skill points", AdaptiveSkillPoints), std::pair("Play a quick match", AdaptivePlayQuickMatch),
          std::pair("Invite friends", AdaptiveInviteFriendsMenu),
          std::pair("Make room in the club", AdaptiveExpandClanClub)}) {
        Add(caption, [step = step] {
            Screens::MainScreen::Show();
            if (TutorialManager::Instance) TutorialManager::Instance->OpenStepRequest(step);
        });
    }
    Add("Play the league", [] {
        Hints::HintRules::PlayLeagueMatch->Execute(*Grid::PLC->PlayerData);
        Screens::MainScreen::Show();
    });
    Add("First match", [] {
        TutorialManager::ReplayBasicControlsTutorial(/*playFullMatch*/ true, TutorialType::Common);
        Grid::UI->HideDevUI();
    });
}

void TutorialDevMenu::Add(std::string caption, std::function<void()> act) {
    engine::overlay::Button& button = _buttons.emplace_back(std::move(caption));
    Controls.emplace_back(&button);
    WhenClicked(button, std::move(act));
}

void TutorialDevMenu::Refresh() {
    for (engine::overlay::Button& button : _buttons) button.IsInteractable = CanTravel();
}

}  // namespace UI::Developer_Menu
