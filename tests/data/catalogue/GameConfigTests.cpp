#include "core/util/TimeUtility.h"
#include "data/Profiles.h"
#include "data/catalogue/BuildSettings.h"
#include "devtools/CareerForecast.h"

using namespace Data;
using namespace PlayerDataUtility;
using namespace testing;
using Catalogue = ProfileTest;

TEST_F(Catalogue, EveryLevelBringsSomethingAndNothingTakesMoreThanTenEvenings) {
    for (const CareerForecast::Level& level : CareerForecast::Make().Levels) {
        SCOPED_TRACE(level.Number);
        EXPECT_FALSE(level.Unlocks.empty() && level.Purchases.empty());
        if (level.Number < GameFeatures::JoinTournament().Requirements.PlayerLevel) continue;
        for (const auto& purchase : level.Purchases) {
            if (purchase.Price.Currency != CurrencyType::Coins) continue;
            EXPECT_LT(purchase.EveningsToSave, 10) << purchase.Name;
        }
    }
}

TEST_F(Catalogue, EveryOfferComesToAPlayerWhoLagsBehind) {
    character = {.Racquet = 4, .Shoes = 101, .Level = 32};
    player.Inventory.Rackets = {4};
    player.Skills.IncAllWithCap(70);
    EXPECT_TRUE(GetRacketToTry(player));
    EXPECT_TRUE(FindBestPremiumRacket(player));
    ASSERT_TRUE(GetRacketBetterThanCurrent(player, 20, true));
    ASSERT_TRUE(GetShoesBetterThanCurrent(player, 20, true));

    // The half-price offer needs an item of 52 premium coins, and the quarter-price offer one of 104.
    EXPECT_GE(GetRacketBetterThanCurrent(player, 20, true)->Price.Value, 52);
    EXPECT_GE(GetShoesBetterThanCurrent(player, 20, true)->Price.Value, 52);
    character.Level = MaxPlayerLevel;
    EXPECT_GE(GetRacketBetterThanCurrent(player, 20, true)->Price.Value, 104);
    EXPECT_GE(GetShoesBetterThanCurrent(player, 20, true)->Price.Value, 104);
}

TEST_F(Catalogue, EveryProductHasAPriceAndNoRoundOfExchangesGainsAnything) {
    double cheapestPremiumCoin = std::numeric_limits<double>::infinity(), bestReturn = 0;
    for (const ProductInfo& product : GameConfig::InAppProducts()) {
        const double price = product.InGamePrice.Value;
        ASSERT_GT(price, 0) << product.Id;
        const double coins = product.GoldCoins + product.SkillPoints;  // which become coins at the highest level
        if (product.InGamePrice.Currency == CurrencyType::Coins) {
            EXPECT_LT(coins, price) << product.Id;
            if (product.PremiumCoins > 0)
                cheapestPremiumCoin = std::min(cheapestPremiumCoin, price / product.PremiumCoins);
        } else {
            EXPECT_EQ(product.PremiumCoins, 0) << product.Id;
            bestReturn = std::max(bestReturn, coins / price);
        }
    }
    EXPECT_LT(bestReturn, cheapestPremiumCoin);
}

TEST_F(Catalogue, TheLocalStoreGivesPricesAndAdvantages) {
    const ProductInfo& bag = *GameDataStorage::GameData().FindProduct("600coins");
    EXPECT_EQ(bag.LocalizedPriceString(), "$4.99");
    EXPECT_EQ(bag.Advantage(), 20);
}

TEST_F(Catalogue, TournamentsThatCanBePlayedNowComeFirst) {
    wallet.NextTournamentTimes["qteasy"] = Now + 1;
    player.Statistics.CompletedScheduledTournaments = {"qtnormal", "tokyo202701"};
    std::vector<std::string> ids;
    for (const auto* record : GameConfig::GetVisibleTournaments(player, Now)) ids.push_back(record->Id);
    EXPECT_THAT(ids, ElementsAre("qtnormal", "qthard", "qteasy", "tokyo202701"));
}

TEST_F(Catalogue, NoSevenDaysPassWithoutANewCup) {
    std::set<std::int64_t> starts;
    for (const TournamentScheduleRecord& record : GameConfig::TournamentsSchedule()) starts.insert(record.StartTime);
    for (std::int64_t week = Now; week < Now + TimeUtility::DayLength * 3650; week += TimeUtility::DayLength) {
        const auto next = starts.lower_bound(week);
        ASSERT_TRUE(next != starts.end() && *next < week + 7 * TimeUtility::DayLength) << week;
    }
}

TEST_F(Catalogue, ALockNamesOnlyWhatIsMissing) {
    const Requirements lock{
        .LeagueLevel = 1, .PlayerLevel = 5, .Skills = {{SkillPointType::Speed, 1}, {SkillPointType::Power, 10}}};
    EXPECT_EQ(lock.BuildRequirementsString(player), "Requires level 5 and Power 10%");
    character.Level = 5;
    EXPECT_FALSE(lock.Check(player));
    player.Skills.Power = 10;
    EXPECT_TRUE(lock.Check(player));
}

TEST_F(Catalogue, TheBuildKnowsItsDefaultServer) {
    const BuildSettings::Server& server = BuildSettings::Current().Servers.at(0);
    EXPECT_EQ(server.ID, 0);
    EXPECT_THAT(server.DefaultConfig.ParseUrls, ElementsAre(server.ServerURL));
    EXPECT_EQ(GameConfig::LeaderboardId().size(), 18u);
}
