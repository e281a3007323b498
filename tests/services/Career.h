#pragma once

#include "server/store/Store.h"
#include "support/AppEvents.h"
#include "support/CareerTest.h"
#include "support/StartedGame.h"
#include "support/TestServer.h"
#include "ui/framework/windows/UIManager.h"
#include "ui/menus/services/ServiceSheet.h"

/// A player in the club, after the real start against the real server.
struct Career : CareerTest {
    void SetUp() override {
        ASSERT_TRUE(RunStartUp(Rig));
        Profile().Statistics.TrainingMatchesPlayed = 100;  // newcomers are offered nothing
    }

    template <class Window> Window& Opened(std::string_view name) {
        EXPECT_TRUE(Rig.Until([&] { return UIManager::IsWindowOpened(name); })) << name;
        return dynamic_cast<Window&>(*engine::Ref<UIWindow>(UIManager::GetOpenedWindow(name)));
    }
    UI::ServiceSheet& Sheet() { return Opened<UI::ServiceSheet>("ServiceSheet"); }

    /// Here and on the server.
    void SetWallet(std::int32_t coins, std::int32_t premiumCoins) {
        Server::Store store(Box.Box().File());
        for (PlayerData* profile : {&Profile(), &store.Players.Edit(Profile().ID).Profile}) {
            profile->Currency.GoldCoins = coins;
            profile->Currency.PremiumCoins = premiumCoins;
        }
        store.Commit();
    }

    void ExpectWalletOfServer() {
        Server::Store store(Box.Box().File());
        const Data::PlayerCurrency& booked = store.Players.Get(Profile().ID).Profile.Currency;
        EXPECT_EQ(Profile().Currency.GoldCoins, booked.GoldCoins);
        EXPECT_EQ(Profile().Currency.PremiumCoins, booked.PremiumCoins);
        EXPECT_EQ(Profile().Currency.SkillPoints, booked.SkillPoints);
    }

    TestServer Box;
    AppEvents Events;
};
