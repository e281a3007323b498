#include "core/util/ConvertUtility.h"
#include "core/util/RecordBinaryReader.h"
#include "core/util/RecordBinaryWriter.h"
#include "data/Profiles.h"
#include "data/competition/LeaderboardCache.h"
#include "data/profile/PlayersCache.h"
#include "data/profile/ServerConfigFile.h"
#include "data/profile/TutorialData.h"
#include "data/rules/Levels.h"
#include "data/skills/UserParametrInfo.h"

using namespace Data;
using namespace testing;
using Skill = SkillPointType;
using Records = ProfileTest;

namespace {

/// The integers that a record is written as; `copy` reads them back.
template <class Record> std::vector<std::int32_t> Recorded(const Record& record, Record& copy) {
    engine::Bytes bytes;
    RecordBinaryWriter writer(bytes);
    record.Serialize(writer);
    RecordBinaryReader reader(bytes), words(bytes);
    copy.Deserialize(reader);

    std::vector<std::int32_t> values(bytes.size() / 4);
    for (std::int32_t& value : values) value = words.ReadInt32();
    return values;
}

}  // namespace

TEST_F(Records, KeepTheirLayoutInRecordings) {
    PlayerSkills skills{1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12, 13}, readSkills;
    EXPECT_THAT(Recorded(skills, readSkills), ElementsAre(1, 2, 3, 4, 4, 5, 5, 6, 7, 8, 9, 10, 11, 12, 13));
    EXPECT_EQ(readSkills, skills);

    RewardData reward{.SkillPoints = 3, .Coins = 1, .PremiumCoins = 2}, readReward;
    EXPECT_THAT(Recorded(reward, readReward), ElementsAre(1, 2, 3));
    EXPECT_EQ(readReward, reward);

    ClubParams club{2, ClubTypes::Japan}, readClub;
    EXPECT_THAT(Recorded(club, readClub), ElementsAre(2, 8));
    EXPECT_EQ(readClub, club);

    character = {.CharacterID = 4,
                 .LeagueLevel = 2,
                 .Racquet = 3,
                 .OverrideRacket = 7,
                 .Shoes = 112,
                 .ClothesTop = 19,
                 .ClothesBottom = 22,
                 .BottomColors = {5, 6}};
    CharacterParams read{.MasteryLevel = 9};
    EXPECT_THAT(Recorded(character, read), ElementsAre(4, 1, 2, 7, 112, 19, 22, -1, -1, 5, 6, -1, -1));
    EXPECT_EQ(read.Racquet, 7);
    EXPECT_EQ(read.BottomColors, character.BottomColors);
    EXPECT_EQ(read.MasteryLevel, 9);
}

TEST_F(Records, SkillsTurnPointsIntoLevelsAndLevelsIntoPhysics) {
    std::vector<std::int32_t> maxPoints;
    for (const UserParametrInfo& skill : UserParametrInfo::UserVisualParams()) maxPoints.push_back(skill.MaxPoints);
    EXPECT_THAT(maxPoints, ElementsAre(2536, 1183, 2536, 2266, 1364, 1071, 1716, 396, 396, 396, 396, 651));

    const UserParametrInfo& lob = UserParametrInfo::Of(Skill::LobShotSkill);
    for (const auto& [points, level] : {std::pair{0, 0}, {1, 1}, {395, 99}, {396, 100}, {5000, 100}})
        EXPECT_EQ(lob.PointsToValue(points), level);
    EXPECT_EQ(lob.ValueToPoints(101), 407);

    PlayerSkills skills;
    EXPECT_EQ(skills.GetPhysicalValue(Skill::Speed), 4);
    skills.IncAllWithCap(500);
    EXPECT_FLOAT_EQ(skills.GetPhysicalValue(Skill::Speed), 7.6f);
    EXPECT_EQ(skills.ServeHeight, 1);
    EXPECT_NEAR(skills.GetPrecisionPowerNormaDiff(0.25f), -0.75f, 1e-5);
    skills.SetDefaultParams();
    EXPECT_EQ(skills.GetSkillValue(Skill::Stamina), 12);  // the first level that reaches 25
    EXPECT_EQ(skills.GetSkillValue(Skill::TurnSpeed), 1);
    EXPECT_EQ(skills.GetSkillValue(Skill::Speed), 1);
}

TEST_F(Records, TheRacketAddsOnTopOfTheShoesAndNoCapLowersASkill) {
    UseCatalogue(R"({"Rackets": [{"Id": 0, "SkillCap": 12, "Bonuses": {"Speed": 5, "Power": 5}}],
                     "Shoes": [{"Id": 101, "SkillCap": 10, "Bonuses": {"Speed": 3}}]})");
    character.Shoes = 101;
    character.Racquet = 77;
    player.Skills.SetSkillValue(Skill::Power, 110);
    for (const auto& [trained, played] : {std::pair{1, 9}, {6, 12}, {20, 20}}) {
        player.Skills.SetSkillValue(Skill::Speed, trained);
        player.RecalculateSkills(true, true);
        EXPECT_EQ(player.FinalSkills.GetSkillValue(Skill::Speed), played);
    }
    EXPECT_EQ(character.Racquet, 0);
    EXPECT_EQ(player.Skills.GetSkillValue(Skill::Power), 100);
}

TEST_F(Records, DiscountLabelsAreCutAndThenRoundedToFives) {
    const struct {
        int full, now, label;
    } cases[] = {{30, 20, 35}, {7, 6, 15},   {1000, 930, 5}, {100, 78, 20},
                 {100, 99, 1}, {100, 1, 99}, {100, 0, 100},  {0, 5, 0}};
    for (const auto& c : cases)
        EXPECT_EQ(Price{c.full}.GetRoundDiscountValue({c.now}), c.label) << c.full << " " << c.now;
}

TEST_F(Records, OldColourListsAreCompletedFromTheCatalogue) {
    auto inventory = Read<PlayerInventory>(R"({"clothColorizers": [5, 6], "clothColorizersColors": [10, 11, 12]})");
    EXPECT_THAT(inventory.GetColors(5), ElementsAre(10, 11));
    EXPECT_THAT(inventory.GetColors(6), ElementsAre(12, static_cast<std::int32_t>(0xFF1E42FF)));
    EXPECT_THAT(inventory.GetColors(999), ElementsAre(-1, -1));

    inventory.SetColor(9, 0, engine::Color::Red);
    inventory.SetColor(9, 1, engine::Color::White);
    EXPECT_EQ(inventory.ClothColors().size(), 3u);
    EXPECT_THAT(inventory.GetColors(9), ElementsAre(static_cast<std::int32_t>(0xFF0000FF), -1));
}

TEST_F(Records, IndexedCollectionsKeepOrderAndIndexInStep) {
    EXPECT_THAT(Read<Collections::IndexedSet<std::int32_t>>("[3, 1, 3, 2]"), ElementsAre(3, 1, 2));

    IAPPriceInfoCollection prices{{"a", "first"}, {"b"}, {"c"}, {"d"}, {"a", "second"}};
    EXPECT_EQ(prices.Find("a")->PriceId, "first");
    EXPECT_TRUE(prices.Remove({"a", "unequal"}));
    prices.FastRemoveAt(0);
    ASSERT_EQ(prices.Count(), 2);
    EXPECT_EQ(prices.Find("d"), &prices[0]);
    EXPECT_EQ(prices.Find("c"), &prices[1]);
    EXPECT_FALSE(prices.ContainsKey("a") || prices.ContainsKey("b"));
}

TEST_F(Records, CachesAnswerOnlyWhileFresh) {
    LeaderboardCache boards;
    boards.SetValue("Global", -2, Now, {});
    EXPECT_TRUE(boards.TryGetValue("Global", 0, Now + 119'999));
    EXPECT_FALSE(boards.TryGetValue("Global", 0, Now + 120'000));
    EXPECT_FALSE(boards.TryGetValue("Global", 1, Now));

    PlayersCache players;
    players.SetValue(Now, Read<PlayersCache::Reply>(R"({"UserData": {"ID": "p"}})"), /*brief*/ true);
    EXPECT_TRUE(players.TryGetValue("p", Now + 60'000, true));
    EXPECT_FALSE(players.TryGetValue("p", Now + 60'001, true));
    EXPECT_FALSE(players.TryGetValue("p", Now, false));
}

TEST_F(Records, StatisticsWorkOutTheirRates) {
    const auto statistics = Read<PlayerStatistics>(R"({"MC_L": 2, "MW_L": 1, "MC_Q": 1, "MW_Q": 1, "MC_T": 9, "AP_T": 7,
        "LastFixtures": [{"Stats": {"BottomPlayer": {"UnforcedErrors": 5}, "TopPlayer": {"Points": 20}}}]})");
    EXPECT_EQ(statistics.WinRate(), 66);
    EXPECT_EQ(statistics.AgentWinrate(), std::nullopt);
    EXPECT_EQ(statistics.UnforcedErrorsPercent(), 25);
    EXPECT_EQ(statistics.NetPointsPercent(), 0);
    EXPECT_EQ(statistics.AcePointsLeague, 7);

    player.LastLeagues = {{.Place = 2}, {.Place = 3}};
    EXPECT_EQ(player.AverageLeaguePosition(), 2);
}

TEST_F(Records, HintsThatFailedToSaveAreSentAgain) {
    player.Hints.DisabledSteps = {7, 3};
    player.Hints.IsDirty = true;
    player.Hints.BeginSave();
    EXPECT_FALSE(player.Hints.IsDirty);
    EXPECT_EQ(engine::ToJson(player.Hints)["DS"].ToString(), "[3,7]");
    player.Hints.OnSaveFailed();
    EXPECT_TRUE(player.Hints.IsDirty);
}

TEST_F(Records, AbsentKeysLeaveTheDefaults) {
    const auto config = Read<ServerConfigFile>(R"({"Stats": [{"Addr": "a"}], "RecProxyOnlyRegions": []})");
    EXPECT_EQ(config.StatisticsUrls.at(0).Port, 9050);
    EXPECT_EQ(config.RecordMode, RecordMode::All);
    EXPECT_TRUE(config.RecoringsProxyRegions);
    EXPECT_FALSE(config.ACProxyRegions || config.Stopped);

    const auto tutorial = Read<TutorialData>(R"({"DisabledSteps": ["ChooseName", 300]})");
    EXPECT_THAT(tutorial.DisabledSteps, ElementsAre(TutorialStepId::ChooseName, TutorialStepId::SelectLanguage));
    EXPECT_EQ(tutorial.MatchesCountToRate, 20);
}

TEST(PlayerData, HostileNumbersDoNotOverflowTheSums) {
    PlayerData player;
    player.Skills = engine::Json::Parse(R"({"SPD":2147483647,"PWR":2147483647,"STM":-2147483648})").As<PlayerSkills>();
    player.Currency.SkillPoints = INT32_MAX;
    EXPECT_GT(PlayerDataUtility::GetTotalSkillPoints(player), 0);
    EXPECT_GT(player.Skills.Stamina, INT32_MIN / 16);

    const auto statistics =
        engine::Json::Parse(R"({"MC_Q":2147483647,"MC_L":2147483647,"MW_L":-5})").As<PlayerStatistics>();
    EXPECT_GT(statistics.MatchesPlayed(), 0);
    EXPECT_EQ(statistics.WinRate(), 0);
}
