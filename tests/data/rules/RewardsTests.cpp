#include "data/Profiles.h"
#include "data/catalogue/GameConfig.h"
#include "data/rules/PurchaseExceptions.h"

using RewardsTest = ProfileTest;

TEST_F(RewardsTest, AMatchPaysByItsKindAndResult) {
    using enum MatchTypes;
    const struct {
        PlayedMatch match;
        Data::RewardData reward;
    } cases[] = {
        {{.Type = League, .IsVictory = true}, {4, 5}},
        {{.Type = Tournament}, {1, 2}},
        {{.Type = Quick, .IsVictory = true, .IsInterrupted = true}, {}},
        {{.Type = Training, .TrainingType = TrainingType::Mirror, .IsVictory = true}, {3}},
        {{.Type = Training, .IsHelpMatch = true, .IsVictory = true}, {}},
        {{.Type = Training, .IsInterrupted = true}, {}},
        {{.Type = Training, .IsInterrupted = true, .IsFirstRunTutorialComplete = false}, {1}},
        {{.Type = Friendly, .TrainingType = TrainingType::Mirror, .IsVictory = true}, {2}},
        {{.Type = Replay, .IsVictory = true}, {}},
    };
    for (const auto& c : cases) {
        SCOPED_TRACE(&c - cases);
        EXPECT_EQ(PlayerDataUtility::GetMatchReward(player, c.match, Now), c.reward);
    }
}

TEST_F(RewardsTest, MembershipDoublesWhatTheCeilingLeavesButNoChallenge) {
    wallet.SkillPoints = PlayerDataUtility::TotalAvailableXp - 1;
    wallet.PremiumStatusExpirationTime = Now;
    const PlayedMatch victory{.IsVictory = true};
    EXPECT_EQ(PlayerDataUtility::GetMatchReward(player, victory, Now), (Data::RewardData{2, 16}));
    EXPECT_EQ(PlayerDataUtility::GetMatchReward(player, victory, Now + 1), (Data::RewardData{1, 8}));

    const Data::TrainingChallengeInfo& challenge = GameConfig::Challenges().front();
    const PlayedMatch lesson{.Type = MatchTypes::Tutorial, .TutorialType = challenge.Type, .IsVictory = true};
    EXPECT_EQ(PlayerDataUtility::GetMatchReward(player, lesson, Now), challenge.Reward);
    PlayerDataUtility::MarkChallengeCompleted(player, challenge, Now);
    EXPECT_TRUE(PlayerDataUtility::GetMatchReward(player, lesson, Now).IsEmpty());
}

TEST_F(RewardsTest, LeaguePrizesRoundHalvesToEven) {
    const struct {
        int level, place, coins, skillPoints, premium;
    } cases[] = {{1, 3, 2, 2, 1},    {5, 2, 9, 7, 1},    {6, 3, 8, 6, 2},    {10, 1, 23, 19, 3}, {10, 2, 15, 13, 2},
                 {10, 3, 12, 10, 2}, {15, 2, 21, 18, 3}, {20, 1, 42, 35, 4}, {20, 4, 0, 0, 0}};
    for (const auto& c : cases) {
        const Data::LeagueReward prize = PlayerDataUtility::GetLeagueReward(c.level, c.place, 7, true);
        EXPECT_EQ(std::tuple(prize.Coins, prize.SkillPoints, prize.PremiumCoins, prize.Level),
                  std::tuple(c.coins, c.skillPoints, c.premium, 7));
    }
    EXPECT_EQ(PlayerDataUtility::GetLeagueReward(1, 3, 2, false).Coins, 4);
}

TEST_F(RewardsTest, AProductTurnsSkillPointsBeyondTheCeilingIntoCoins) {
    wallet.SkillPoints = PlayerDataUtility::TotalAvailableXp - 20;
    Data::ProductInfo product;
    product.SkillPoints = 50;
    product.Rackets = {GameConfig::RacquetList().back().ID, -5};

    EXPECT_EQ(PlayerDataUtility::AcceptPurchasedProduct(player, product, Now).Rackets.size(), 1u);
    EXPECT_EQ(wallet.GoldCoins, 30);
    EXPECT_TRUE(PlayerDataUtility::AcceptPurchasedProduct(player, product, Now).Rackets.empty());
}

TEST_F(RewardsTest, AResetGivesBackWhatUpgradesTook) {
    wallet = {.GoldCoins = GameConfig::ResetSkillsPrice.Value, .SkillPoints = 100};
    const std::int32_t price = PlayerDataUtility::UpgradeSkill(player, SkillPointType::Speed, 5);
    EXPECT_EQ(player.Skills.GetSkillValue(SkillPointType::Speed), 6);
    EXPECT_EQ(wallet.SkillPoints, 100 - price);

    EXPECT_EQ(PlayerDataUtility::ResetSkills(player, Now), price);
    EXPECT_EQ(wallet.SkillPoints, 100);
    EXPECT_THROW(PlayerDataUtility::ResetSkills(player, Now), NotEnoughCurrencyException);
}
