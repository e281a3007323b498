#include <gtest/gtest.h>

#include "backend/ErrorCode.h"
#include "data/profile/RewardData.h"
#include "engine/Prefs.h"
#include "support/GameRig.h"
#include "ui/framework/LocalizationManager.h"
#include "ui/framework/LocalizationTable.h"

using Texts = LocalizationManager;

TEST(LocalizationManager, AMissingKeyIsReportedWheneverItIsAskedFor) {
    GameRig rig;
    EXPECT_EQ(Texts::Text(""), "");
    for (int frame = 0; frame < 3; ++frame) EXPECT_EQ(Texts::Text("no.such"), "no.such null");
    EXPECT_EQ(rig.TakeBugReports().size(), 3u);
}

TEST(LocalizationManager, ALanguageIsAnnouncedStoredAndReadsEnglishWhereItHasNoFiles) {
    GameRig rig;
    engine::EventLog changes{Texts::LanguageChanged};
    Texts::SetCurrentLanguage(Language::Russian);
    Texts::SetCurrentLanguage(Language::Russian);
    EXPECT_EQ(changes.Count(), 1);
    EXPECT_EQ(engine::Prefs::GetString("options.language"), "RU");
    EXPECT_EQ(Texts::RewardToString({.Coins = 5, .PremiumCoins = 1}), "5 coins, 1 premium coin");
    EXPECT_EQ(Texts::GetErrorAction(Networking::ErrorCode::Canceled), "Ok");
}

TEST(LocalizationManager, NumbersTakeTheirEndings) {
    GameRig rig;
    for (const auto& [number, suffix] :
         {std::pair{1, "st"}, {2, "nd"}, {11, "th"}, {13, "th"}, {23, "rd"}, {112, "th"}})
        EXPECT_EQ(Texts::GetOrdinalSuffix(number), suffix);
    for (const auto& [count, key] : {std::pair{21, ".sg"}, {3, ".pl2"}, {12, ".pl1"}, {100, ".pl1"}})
        EXPECT_EQ(Texts::GetKeyForCount(Language::Russian, "", count), key);
}

TEST(LocalizationTable, ResolvesEscapesAndKeepsTheFirstOfTwoTexts) {
    engine::TestRig rig;
    LocalizationTable table;
    table.AddFile(R"(<t><!-- note --><a name="k">a~b\~c\n\"<i>d</i> &lt;b></a><a>nameless</a></t>)");
    table.AddFile(R"(<t><a name="k">second</a><a name="later">x</a></t>)");
    table.AddFile("<t><broken");
    EXPECT_EQ(*table.Find("k"), "a\u00A0b\\~c\n\"d <b>");
    EXPECT_TRUE(table.Find("later"));
}

TEST(LocalizationTable, ABrokenFileGivesTheTextsBeforeTheBreakAndNoFragment) {
    engine::TestRig rig;
    for (const std::string rest : {"", "<", R"(<a name="cut">y)", R"(<a name="cut">y</b><a name="late"/></t>)",
                                   R"(<a name="cut"><i>y</i>)", R"(<a name="cut)", "</u>"}) {
        SCOPED_TRACE(rest);
        LocalizationTable table;
        table.AddFile(R"(<t><a name="first">w</a><a name="whole">x</a>)" + rest);
        EXPECT_TRUE(table.Find("first") && table.Find("whole"));
        EXPECT_FALSE(table.Find("cut") || table.Find("late"));
    }

    LocalizationTable table;
    table.AddFile("no markup at all");
    EXPECT_TRUE(table.IsEmpty());
}
