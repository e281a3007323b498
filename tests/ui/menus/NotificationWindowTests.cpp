#include <gmock/gmock.h>

#include "data/catalogue/GameData.h"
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

    Confirm("LeagueEndedNotificationWindow");
    EXPECT_EQ(Player().GoldCoins(), 100);
    EXPECT_EQ(Player().LeagueLevel(), 2);
    Confirm("PromotionNotificationWindow");
}

TEST_F(NotificationWindows, ASeasonsEndTellsWhoMovesUpAndWhoStays) {
    LogIn();
    Server.OnFunction("ClaimAchievement", R"({"Status":21})");  // no new level comes in between
    std::int32_t season = 0;
    const struct {
        std::int32_t Place;
        const char *Label, *Words;
    } cases[] = {{1, "_newLeagueLabel", "You move up"},
                 {4, "_wayUpLabel", "So close!"},
                 {7, "_titleLabel", "You stay in Park League I. The first three move up."}};
    for (const auto& [place, label, words] : cases) {
        Deliver(engine::Format(
            R"([{{"Type":"LeagueEnd","ID":{0},"Stats":{{"Level":1,"Place":{1},"FirstDayUS":{0}}},"Rewards":{{"Level":{2}}}}}])",
            ++season, place, place == 1 ? 2 : 1));
        ASSERT_TRUE(Opens("LeagueEndedNotificationWindow"));
        EXPECT_THAT(Part<engine::Text>("LeagueEndedNotificationWindow", label).Get(), testing::StartsWith(words));
        Confirm("LeagueEndedNotificationWindow");
        if (place == 1) Confirm("PromotionNotificationWindow");
    }
}

TEST_F(NotificationWindows, ASeasonWithoutACupTellsTheGainAndHandsOverItsAchievements) {
    constexpr std::string_view window = "LeagueEndedNotificationWindow";
    LogIn();
    const int before = Player().GoldCoins();
    const auto& goals = Grid::Data().Achievements.Achievements;
    int earned = 0;
    for (const auto id : {"seasons1", "leaguetop5", "friendly5"}) {
        const auto goal = std::ranges::find(goals, id, &Achievements::Achievement::Id);
        earned += goal->Reward.Coins;
        if (goal->Id == "friendly5")  // in the season's last match, whose result had to leave it to this window
            Player().AchievementController.SetAchievementProgress(*goal, goal->TargetProgress, /*mask*/ 0);
    }

    Profile().Hints.LevelUps = {{1, 0, 0}, {2, 3, 2'000'000}};
    Profile().Currency.SkillPoints = PlayerDataUtility::ExpPointsForLevel(2);
    Profile().RecalculateLevel();
    Deliver(R"([{"Type":"LeagueEnd","ID":1,"Stats":{"Level":1,"Place":5,"FirstDayUS":1000},"Rewards":{"Level":1}}])");
    ASSERT_TRUE(Opens(window));
    EXPECT_EQ(Part<engine::Text>(window, "_gainLabel").Get(), "From level 1 to level 2 in one season!");
    Confirm(window);
    EXPECT_EQ(Player().GoldCoins(), before + earned);
    EXPECT_TRUE(Profile().Achievements.Find("seasons1")->IsRewardClaimed);

    Server.OnFunction("ClaimAchievement", R"({"Status":21})");
    Deliver(R"([{"Type":"LeagueEnd","ID":2,"Stats":{"Level":1,"Place":4,"FirstDayUS":2000},"Rewards":{"Level":1}}])");
    ASSERT_TRUE(Opens(window));
    EXPECT_EQ(Part<engine::Text>(window, "_gainLabel").Get(), "Last season 5th place, now 4th place!");
    Confirm(window);
    EXPECT_EQ(Player().GoldCoins(), before + earned) << "what the server refuses is not shown as paid";
    EXPECT_FALSE(Profile().Achievements.Find("seasons2")->IsRewardClaimed);
}

TEST_F(NotificationWindows, TheLevelOfAPrizeBelongsToTheSeasonThatItWasWonIn) {
    constexpr std::string_view window = "LeagueEndedNotificationWindow";
    LogIn();
    Profile().Statistics.LeagueMatchesPlayed = 18;
    Profile().Hints.LevelUps = {{1, 0, 0}, {2, 9, 2'000'000}};  // when the second season had been drawn already
    Profile().Currency.SkillPoints = PlayerDataUtility::ExpPointsForLevel(2);
    Profile().RecalculateLevel();
    for (const auto& [own, other] : {std::pair(3, 7), {7, 2}, {7, 5}})
        Profile().Statistics.LastMatches.push_back({.score_0 = own, .score_1 = other, .MType = MatchTypes::League});

    Deliver(R"([{"Type":"LeagueEnd","ID":1,"Stats":{"Level":1,"Place":8,"FirstDayUS":1000,"Games":3},
                 "Rewards":{"Level":1}}])");
    ASSERT_TRUE(Opens(window));
    EXPECT_EQ(Part<engine::Text>(window, "_gainLabel").Get(), "Your clearest victory: 7:2!");
}

TEST_F(NotificationWindows, ACupPaysTheAchievementsOfItsOwnSeasonOnly) {
    constexpr std::string_view window = "LeagueEndedNotificationWindow";
    LogIn();
    const auto isClaimed = [&](const char* goal) { return Profile().Achievements.Find(goal)->IsRewardClaimed; };
    Server.OnFunction("ClaimAchievement", R"({"Status":21})");  // so the podium is left from the first season
    Deliver(R"([{"Type":"LeagueEnd","ID":1,"Stats":{"Level":1,"Place":3,"FirstDayUS":1000},"Rewards":{"Level":1}}])");
    Confirm(window);
    ASSERT_FALSE(isClaimed("leaguepodium"));

    Server.OnFunction("ClaimAchievement", R"({"Status":0})");
    Deliver(R"([{"Type":"LeagueEnd","ID":2,"Stats":{"Level":1,"Place":5,"FirstDayUS":2000},"Rewards":{"Level":1}}])");
    Confirm(window);
    EXPECT_TRUE(isClaimed("seasons2"));
    EXPECT_FALSE(isClaimed("leaguepodium")) << "nobody is fifth and on the podium";
    Confirm("LevelUpNotificationWindow");

    const int before = Player().GoldCoins();
    Deliver(R"([{"Type":"LeagueEnd","ID":3,"Stats":{"Level":2,"Place":2,"FirstDayUS":3000,"Reward":{"Level":3}},
                 "Rewards":{"Coins":6,"Level":3}}])");
    Confirm(window);
    EXPECT_TRUE(isClaimed("leaguepodium"));
    EXPECT_TRUE(isClaimed("league3"));
    EXPECT_GT(Player().GoldCoins(), before + 100);
}

TEST_F(NotificationWindows, AWonTournamentPaysItsAchievementsOnce) {
    constexpr std::string_view window = "TournamentResultWindow";
    LogIn();
    const int before = Player().GoldCoins();
    const auto& goals = Grid::Data().Achievements.Achievements;
    const int earned = std::ranges::find(goals, "cup", &Achievements::Achievement::Id)->Reward.Coins;
    Deliver(R"([{"Type":"TMEnd","ID":1,"Stats":{"id":"qteasy","Place":1},"Rewards":{"Coins":30}}])");
    ASSERT_TRUE(Opens(window));
    Rig.Frames(400);
    EXPECT_EQ(Player().GoldCoins(), before + 30 + earned);
    UIManager::CloseAllWindows();
    Confirm("LevelUpNotificationWindow");
    Confirm(window);
    EXPECT_EQ(Player().GoldCoins(), before + 30 + earned);
    EXPECT_FALSE(Profile().Achievements.Find("cuphard")->IsRewardClaimed);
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

TEST_F(NotificationWindows, LevelsThatAreGainedAtOnceAreAnnouncedTogether) {
    const auto unlockedAt = UI::Notifications::LevelUpNotificationWindow::UnlockedAt;
    const auto announced = [&](int skillPoints) {
        Player().AcceptReward({.SkillPoints = skillPoints}, "Test");
        EXPECT_TRUE(Opens("LevelUpNotificationWindow"));
        const auto& host = Part<engine::RectTransform>("LevelUpNotificationWindow", "_unlockedItemsHost").Object();
        std::size_t cards = 0;
        for (int child = 0; child < host.ChildCount(); ++child) cards += host.Child(child)->IsActive();
        return cards;
    };
    LogIn();
    EXPECT_EQ(announced(30), unlockedAt(2).size() + unlockedAt(3).size());
    Confirm("LevelUpNotificationWindow");
    SetClock(Start + 5000);
    EXPECT_EQ(announced(30), unlockedAt(4).size());
    Confirm("LevelUpNotificationWindow");
    SetClock(Start + 10000);
    EXPECT_LE(announced(2000), 4u) << "more do not fit";
}

TEST_F(NotificationWindows, ANewLevelNamesWhatIsLearnedNextUntilAllIsLearned) {
    LogIn();
    const struct {
        int level;
        const char* ahead;
    } rows[] = {
        {2, "Next to learn, at level 3: Run-around forehand"}, {3, "Next to learn, at level 4: Power shot"}, {12, ""}};
    for (const auto& row : rows) {
        SCOPED_TRACE(row.level);
        UI::Notifications::LevelUpNotificationWindow::Show(
            std::make_shared<Data::Notifications::LevelUpNotification>(row.level));
        const auto& label = Part<engine::Text>("LevelUpNotificationWindow", "_aheadLabel");
        EXPECT_EQ(label.Object().IsActive() ? label.Get() : "", row.ahead);
        UIManager::CloseAllWindows();
    }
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
