#include <gtest/gtest.h>

#include <filesystem>

#include "core/text/LocalizationManager.h"
#include "core/text/LocalizationTable.h"
#include "core/types/ErrorCode.h"
#include "data/items/RewardData.h"
#include "data/items/RewardText.h"
#include "engine/input/Input.h"
#include "engine/platform/Device.h"
#include "engine/storage/Prefs.h"
#include "engine/storage/Resources.h"
#include "engine/ui/files/LayoutNode.h"
#include "support/GameRig.h"

using Texts = LocalizationManager;

TEST(LocalizationManager, AMissingKeyIsReportedOnceForEachLanguage) {
    GameRig rig;
    EXPECT_EQ(Texts::Text(""), "");
    for (int frame = 0; frame < 3; ++frame) EXPECT_EQ(Texts::Text("no.such"), "no.such null");
    EXPECT_EQ(rig.TakeBugReports().size(), 1u);

    Texts::SetCurrentLanguage(Language::German);
    Texts::Text("no.such");
    EXPECT_EQ(rig.TakeBugReports().size(), 1u);
}

TEST(LocalizationManager, ALanguageIsAnnouncedStoredAndReadsEnglishWhereItHasNoFiles) {
    GameRig rig;
    engine::EventLog changes{Texts::LanguageChanged};
    Texts::SetCurrentLanguage(Language::EnglishGB);
    Texts::SetCurrentLanguage(Language::EnglishGB);
    EXPECT_EQ(changes.Count(), 1);
    EXPECT_EQ(engine::Prefs::GetString("options.language"), "GB");
    EXPECT_EQ(RewardToString({.Coins = 5, .PremiumCoins = 1}), "5 coins, 1 premium coin");
    EXPECT_EQ(Texts::GetErrorAction(Networking::ErrorCode::Canceled), "Ok");
}

TEST(LocalizationManager, StartsInTheStoredLanguageOrElseInThatOfTheRegion) {
    const struct {
        const char *stored, *region;
        Language language;
    } cases[] = {{nullptr, "DE", Language::German},
                 {nullptr, "JP", Language::EnglishUS},
                 {"FR", "DE", Language::French},
                 {"fr", "DE", Language::EnglishUS}};
    for (const auto& c : cases) {
        GameRig rig;
        engine::Device::Current().Region = c.region;
        if (c.stored) engine::Prefs::SetString("options.language", c.stored);
        EXPECT_EQ(Texts::CurrentLanguage(), c.language);
        EXPECT_EQ(engine::Prefs::Has("options.language"), c.stored != nullptr);
    }
}

TEST(LocalizationManager, TheWordingFollowsTheDeviceInHand) {
    GameRig rig;
    const char *touch = "challenges.tap.name", *keyboard = "challenges.tap.name.keyboard",
               *gamepad = "challenges.tap.name.gamepad";
    EXPECT_EQ(Texts::Text(touch, keyboard, gamepad), Texts::Text(keyboard));
    EXPECT_EQ(Texts::Text(touch, "", gamepad), Texts::Text(touch));

    engine::Input::Inject::Attach(1);
    engine::Input::Inject::Button(1, engine::PadButton::Action1, true);
    rig.Frames(1);
    engine::Device::Current().Profile = engine::DeviceProfile::Phone;
    EXPECT_EQ(Texts::Text(touch, keyboard, gamepad), Texts::Text(gamepad));
    EXPECT_EQ(Texts::Text(touch, keyboard, ""), Texts::Text(touch));
}

TEST(LocalizationManager, AnErrorWithoutTextsOfItsOwnTakesTheGeneralOnesUnreported) {
    GameRig rig;
    const auto unknown = static_cast<Networking::ErrorCode>(4711);
    EXPECT_EQ(Texts::Text(unknown), Texts::Text("ErrorMessage.Title"));
    EXPECT_EQ(Texts::GetErrorDescription(unknown), Texts::Text("ErrorMessage.Reload"));
    EXPECT_EQ(Texts::Text(Networking::ErrorCode::ConnectionError), "No connection");
    EXPECT_EQ(Texts::GetErrorAction(Networking::ErrorCode::ConnectionError), "Try again");
}

TEST(LocalizationManager, ATimeSpanIsWholeWeeks) {
    GameRig rig;
    for (const auto& [days, text] : {std::pair{6, ""}, {7, "1 week"}, {15, "2 weeks"}})
        EXPECT_EQ(Texts::TimeSpan(days * std::int64_t{86'400'000}), text);
}

TEST(LocalizationManager, NumbersTakeTheirEndings) {
    GameRig rig;
    for (const auto& [number, suffix] :
         {std::pair{1, "st"}, {2, "nd"}, {11, "th"}, {13, "th"}, {23, "rd"}, {112, "th"}})
        EXPECT_EQ(Texts::GetOrdinalSuffix(number), suffix);
    for (const auto& [count, key] : {std::pair{21, ".sg"}, {3, ".pl2"}, {12, ".pl1"}, {100, ".pl1"}})
        EXPECT_EQ(Texts::GetKeyForCount(Language::Russian, "", count), key);
}

TEST(LocalizationTable, HasEveryKeyThatALayoutNames) {
    GameRig rig;
    const LocalizationTable english = LocalizationTable::Load("EN");
    const std::filesystem::path root = engine::Resources::Root();
    std::vector<engine::LayoutNode> nodes;
    for (const auto& file : std::filesystem::recursive_directory_iterator(root / "ui")) {
        if (file.path().extension() != ".xml") continue;
        nodes.push_back(engine::LayoutNode::Read(file.path().lexically_relative(root).replace_extension()));
    }

    int keys = 0;
    while (!nodes.empty()) {
        const engine::LayoutNode node = std::move(nodes.back());
        nodes.pop_back();
        nodes.insert(nodes.end(), node.Children.begin(), node.Children.end());
        for (const auto& [name, value] : node.Attributes) {
            const bool isDeviceKey =
                name == "pad-key" || name == "keyboard-key" || name == "left-key" || name == "right-key";
            const bool isTextKey = name == "key" || (name.ends_with("-key") && !isDeviceKey);
            if (!isTextKey || value.starts_with('$')) continue;
            EXPECT_TRUE(english.Find(value)) << node.Where() << ' ' << value;
            ++keys;
        }
    }
    EXPECT_GT(keys, 0);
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
