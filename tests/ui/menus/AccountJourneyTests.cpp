#include "server/Administration.h"
#include "services/facebook/IFacebookService.h"
#include "support/PreparedCareer.h"

namespace {

struct AccountJourney : PreparedCareer {
    /// By the account page of somebody who may log out.
    void BecomeSomebodyElse(const std::string& name) {
        Rig.Run("home");
        Grid::SEC->Logout();
        Rig.Run("wait window = CreateAccountViewUI\nclick _loginField\ntype " + name);
        Rig.Run("click _passwordField\ntype secret" + name + "\nclick _playButton");
        Rig.Run(
            "click SelectLanguageWindow/Button\nclick TutorialConversationWindow/Button\nwait window = "
            "NewCharWindow\nwait 0.5\ntype " +
            name);
        Rig.Run(
            "click NewCharWindow/_okButton\nwait window = TutorialConversationWindow within 30\nrestart\n"
            "wait window = ContinueTutorialMessageWindow within 30\nclick ContinueTutorialMessageWindow/No");
        Rig.WaitInClub();
    }

    void LinkInOptions() {
        Rig.Run("home\nclick _optionsButton\nclick _accountToggle\nclick _linkButton\nwait window = ServiceSheet");
        Rig.Run("click ServiceSheet/_acceptLabel");
    }
};

TEST_F(AccountJourney, ASecondAccountIsAskedWhichCareerGoesOn) {
    LinkInOptions();
    Rig.Run("wait shown _unlinkButton");

    BecomeSomebodyElse("Second");
    LinkInOptions();
    Rig.Run("wait window = AccountLinkWindow\nclick AccountLinkWindow/Button\nwait window != AccountLinkWindow");
    EXPECT_FALSE(Grid::Facebook().IsLoggedIn());

    LinkInOptions();
    Rig.Run("wait window = AccountLinkWindow\nclick AccountLinkWindow/CareerChoice[2]\nwait 1");
    Rig.WaitInClub();
    EXPECT_EQ(Profile().Name, "Vera");

    BecomeSomebodyElse("Third");
    LinkInOptions();
    Rig.Run(
        "wait window = AccountLinkWindow\nclick AccountLinkWindow/CareerChoice[1]\nwait window != AccountLinkWindow");
    EXPECT_EQ(Profile().Name, "Third");
    EXPECT_TRUE(Grid::Facebook().IsLinked());

    Rig.Run(
        "home\nclick _optionsButton\nclick _accountToggle\nclick _unlinkButton\nclick _yesButton\nwait shown "
        "_linkButton");
    EXPECT_FALSE(Grid::Facebook().IsLinked());
}

TEST_F(AccountJourney, ADeveloperPaysWithMoneyThatNobodyTakesAndBeginsAnew) {
    Server::Administration::Grant(Rig.GameServer().Box().File(), Profile().Name,
                                  Server::Administration::Right::Developer);
    Restart();
    const std::string coins = std::to_string(Profile().Currency.GoldCoins);
    const std::string more = std::to_string(Profile().Currency.GoldCoins + 100);
    Open("Shop");
    Rig.Run("click _bankTab/_purchaseButton[1]\nclick ServiceSheet/_cancelButton\nwait 1\nexpect coins = " + coins);
    Rig.Run("click _bankTab/_purchaseButton[1]\nclick ServiceSheet/_acceptLabel\nclick _okButton\nwait coins = " +
            more);

    Rig.Run("home\nclick _optionsButton\nclick _accountToggle\nclick _resetButton\nclick _yesButton");
    Rig.Run("wait window = SelectLanguageWindow within 30");
    EXPECT_LT(Profile().Currency.GoldCoins, 100);
}

}  // namespace
