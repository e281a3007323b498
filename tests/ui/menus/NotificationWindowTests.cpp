#include <gmock/gmock.h>

#include "core/text/LocalizationManager.h"
#include "data/catalogue/GameData.h"
#include "match/referee/MatchInfo.h"
#include "profile/notifications/Notifications.h"
#include "ui/menus/MenuRig.h"
#include "ui/menus/notifications/LevelUpNotificationWindow.h"
#include "ui/menus/rewards/AgentResultsWindow.h"
#include "ui/menus/rewards/TournamentAnnouncementWindow.h"

namespace {

using NotificationWindows = MenuRig;

TEST_F(NotificationWindows, OpenOneAtATimeWithTheLevelFirstAndIgnoreTheBackButton) {
    LogIn();
    Deliver(R"([{"Type":"Text","ID":1,"Text":"Hello"}, {"Type":"BetaTestGift","ID":2}, {"Type":"Kicked","ID":3},
                {"Type":"LevelUp","ID":4,"Level":2}])");

    for (const auto window : {"LevelUpNotificationWindow", "TextMessageNotificationWindow", "BetaTestGiftWindow",
                              "KickedNotificationWindow"}) {
        ASSERT_TRUE(Opens(window)) << window;
        UIManager::Instance->HandleBackButton();
        EXPECT_FALSE(UIManager::IsWindowOpened("MessageBox"));
        ASSERT_TRUE(UIManager::IsWindowOpened(window));
        Confirm(window);
    }
    Settle();

    std::vector<int> confirmed;
    for (const Json& call : Server.Calls("ConfirmReadMessages"))
        confirmed.push_back(call["IDs"].As<std::vector<int>>()[0]);
    EXPECT_THAT(confirmed, testing::ElementsAre(4, 1, 2, 3));
    EXPECT_FALSE(UIManager::IsAnyWindowOpened());
}

TEST_F(NotificationWindows, WaitForTheEndOfAMatch) {
    LogIn();
    Deliver(R"([{"Type":"Text","ID":1,"Text":"Hello"}])");
    Grid::SEC->CurrentMatch = std::make_shared<MatchInfo>();  // it was started in the same frame
    Rig.Frames(20);
    EXPECT_FALSE(UIManager::IsAnyWindowOpened());

    Grid::SEC->CurrentMatch = nullptr;
    NotificationManager::ShowNotifications();
    EXPECT_TRUE(Opens("TextMessageNotificationWindow"));
}

TEST_F(NotificationWindows, APrizeIsPaidOnceWheneverItsWindowIsInterrupted) {
    const struct {
        const char *window, *message;
    } cases[] = {
        {"LeagueEndedNotificationWindow",
         R"([{"Type":"LeagueEnd","ID":1,"Stats":{"Level":1,"Place":2},"Rewards":{"Coins":30,"Level":1}}])"},
        {"TournamentResultWindow",
         R"([{"Type":"TMEnd","ID":2,"Stats":{"id":"qteasy","Place":1},"Rewards":{"Coins":30}}])"},
    };
    LogIn();
    Server.OnFunction("ClaimAchievement", R"({"Status":21})");
    for (const auto& c : cases) {
        SCOPED_TRACE(c.window);
        const int before = Player().GoldCoins();
        Deliver(c.message);
        for (const int framesUntilClosed : {10, 300}) {  // before the credit, and after it
            ASSERT_TRUE(Opens(c.window));
            Rig.Frames(framesUntilClosed);
            EXPECT_EQ(Player().GoldCoins(), before + (framesUntilClosed == 10 ? 0 : 30));
            UIManager::CloseAllWindows();
        }
        Confirm(c.window);
        EXPECT_EQ(Player().GoldCoins(), before + 30);
        EXPECT_FALSE(UI::FullScreenBlocker::IsActive());
    }
}

TEST_F(NotificationWindows, ALeaguePrizeThatWaitedForTheLoginRestoresTheServersWalletAndPromotes) {
    Stored.RawMessages =
        Messages(R"([{"Type":"LeagueEnd","ID":1,"Stats":{"Level":1,"Place":1},"Rewards":{"Coins":30,"Level":2}}])");
    LogIn();
    EXPECT_EQ(Player().GoldCoins(), 70);

    ASSERT_TRUE(Opens("LeagueEndedNotificationWindow"));
    EXPECT_EQ(Part<engine::Text>("LeagueEndedNotificationWindow", "_levelLabel").Get(),
              LocalizationManager::Text("league.level.1"));
    Confirm("LeagueEndedNotificationWindow");
    EXPECT_EQ(Player().GoldCoins(), 100);
    EXPECT_EQ(Player().LeagueLevel(), 2);
    Confirm("PromotionNotificationWindow");
}

TEST_F(NotificationWindows, ARecordWhoseWindowThrowsIsReportedAndDropped) {
    struct Broken : Notification {
        Broken() : Notification("Broken") {}
        UIWindow* ShowWindow() override { throw engine::Exception("No such thing"); }
    };
    LogIn();
    NotificationManager::AddCustomNotificaton(std::make_shared<Broken>(), /*riseEvent*/ false);
    Deliver(R"([{"Type":"Text","ID":1,"Text":"Hello"}])");

    Confirm("TextMessageNotificationWindow");
    EXPECT_EQ(TakeReports("Broken"), 1);
}

TEST_F(NotificationWindows, ALevelUpOffersNothingThatThePlayerOwns) {
    using namespace UI::Roadmap;
    LogIn();
    const auto unlockedAt = UI::Notifications::LevelUpNotificationWindow::UnlockedAt;
    const std::vector<Unlockable> eighth = unlockedAt(8);
    EXPECT_THAT(std::vector(eighth.end() - 2, eighth.end()),
                testing::ElementsAre(Unlockable(FixedUnlock::Agent), Unlockable(FixedUnlock::CreateClan)));
    EXPECT_THAT(unlockedAt(999), testing::IsEmpty());

    const auto& rows = GetRoadmapData(Player().Gender());
    const auto row =
        std::find_if(rows.begin() + 1, rows.end(), [](const auto& r) { return !r.UnlockedRackets.empty(); });
    const Data::RacketInfo* racket = row->UnlockedRackets.front();
    EXPECT_EQ(std::ranges::count(unlockedAt(row->Level), Unlockable(racket)), 1);
    Profile().Inventory.Rackets.push_back(racket->ID);
    EXPECT_EQ(std::ranges::count(unlockedAt(row->Level), Unlockable(racket)), 0);
}

TEST_F(NotificationWindows, OffersThatCannotBeCollectedAreKeptAndNotAskedForAgainAtOnce) {
    LogIn();
    Server.OnFunction("AcceptOFW", R"({"Status":21})");
    Profile().CompletedOffers = {{.TransactionId = "t1", .PremiumCoins = 5}};
    ASSERT_TRUE(Opens("CompletedOffersWindow"));
    ASSERT_TRUE(Rig.Until([] { return !UIManager::IsWindowOpened("CompletedOffersWindow"); }));
    EXPECT_TRUE(UIManager::IsAnyWindowOpened()) << "the error";
    Rig.TakeBugReports();

    UIManager::CloseAllWindows();
    Rig.Frames(20);
    EXPECT_FALSE(UIManager::IsAnyWindowOpened());
    EXPECT_EQ(Profile().CompletedOffers.size(), 1u);

    Server.OnFunction("AcceptOFW", "{}");
    SetClock(Start + 5000);
    Player().SaveChangedHints();
    Confirm("CompletedOffersWindow");
    EXPECT_EQ(Profile().Currency.PremiumCoins, 5);
}

TEST(TournamentAnnouncementWindow, RoundsHalfADayToTheEvenNumberAndNeverSaysNone) {
    for (const auto& [hours, days] : {std::pair(10, 1), {36, 2}, {60, 2}, {84, 4}, {-5, 1}})
        EXPECT_EQ(UI::TournamentAnnouncementWindow::DaysLeft(hours * 3'600'000), days) << hours;
}

TEST(AgentResultsWindow, ShowsTheFirstOfTheBestVictoriesAndSometimesADefeat) {
    const engine::TestRig rig;
    const auto match = [](int agentScore, std::optional<int> rating, std::string url) {
        return Data::MatchHighlightInfo{
            .AgentScore = agentScore, .OpponentScore = 5, .RecordUrl = url, .HighlightRating = rating};
    };
    const Data::AgentResult result{{match(7, {}, "a"), match(7, 3, "b"), match(2, 9, "lost"), match(7, {}, "c"),
                                    match(7, 5, "d"), match(7, 5, "e")}};

    std::map<std::string, int> shown;
    for (int draw = 0; draw < 1000; ++draw) ++shown[UI::AgentResultsWindow::SelectMatchToShow(result).RecordUrl];
    EXPECT_NEAR(shown["lost"], 200, 50);
    EXPECT_EQ(shown["d"], 1000 - shown["lost"]);
}

}  // namespace
