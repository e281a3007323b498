#include "ui/menus/MenuRig.h"
#include "ui/menus/rewards/DailyRewardWindow.h"

namespace {

struct DailyReward : MenuRig {
    static constexpr std::string_view Window = "DailyRewardWindow";

    void OpenWith(std::string_view reply) {
        Stored.Currency.DailyBonus.NextTimestamp = 0;
        Server.OnFunction("GetDailyBonus", reply);
        LogIn();
        ASSERT_TRUE(Opens(Window));
        Settle();
    }
    static void Tap() { Part<engine::Button>(Window, "Card").OnSubmit(); }
    static std::string Reply(std::vector<Data::DailyRewardEntry> entries) {
        return R"({"ST":1700000000000,"Data":)" + engine::ToJson(entries).ToString() + "}";
    }
};

TEST_F(DailyReward, PaysTheServersFirstEntryWhileTheCardsTurnAndClosesOnTheNextTap) {
    OpenWith(Reply({{.GoldCoins = 7}, {.GoldCoins = 500}, {.PremiumCoins = 9}}));
    Tap();
    Tap();
    Rig.Frames(28);
    EXPECT_EQ(Player().GoldCoins(), 100);
    Rig.Frames(4);
    EXPECT_EQ(Player().GoldCoins(), 107);
    Rig.Frames(70);
    EXPECT_TRUE(UI::FullScreenBlocker::IsActive());
    Rig.Frames(8);
    EXPECT_FALSE(UI::FullScreenBlocker::IsActive());

    Tap();
    Rig.Frames(5);
    EXPECT_FALSE(UIManager::IsWindowOpened(Window));
    EXPECT_EQ(Player().GoldCoins(), 107);
    EXPECT_EQ(Profile().Currency.PremiumCoins, 0);
}

TEST_F(DailyReward, AShortReplyIsPaddedAndReported) {
    OpenWith(Reply({{.GoldCoins = 7}}));
    Tap();
    Rig.Frames(120);
    EXPECT_EQ(Player().GoldCoins(), 107);
    EXPECT_EQ(TakeReports("DailyReward data is too short"), 1);
}

TEST_F(DailyReward, AnEmptyReplyDoesNotUseUpTheDay) {
    OpenWith(Reply({}));
    Tap();
    Rig.Frames(120);
    EXPECT_TRUE(Player().IsDailyRewardAwailable());
    EXPECT_FALSE(UI::FullScreenBlocker::IsActive());
    Rig.TakeBugReports();
}

}  // namespace
