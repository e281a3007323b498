#include "devtools/menu/TutorialDevMenu.h"

#include "profile/offers/HintRules.h"
#include "tutorial/TutorialManager.h"
#include "ui/framework/views/UIController.h"
#include "ui/screens/main/MainScreen.h"

namespace UI::Developer_Menu {

TutorialDevMenu::TutorialDevMenu() : TravelPanel("Profile", "Tutorial", {}) {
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

}  // namespace UI::Developer_Menu
