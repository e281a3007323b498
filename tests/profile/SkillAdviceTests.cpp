#include "profile/offers/SkillAdvice.h"

#include <gmock/gmock.h>

#include <set>

#include "match/referee/statistics/MatchStatisticsData.h"
#include "support/BoxCareer.h"

namespace {

struct SkillAdviceInACareer : BoxCareer {};

TEST_F(SkillAdviceInACareer, IsForWhatTheMatchLackedUntilThatIsAboveTheUsualThenForWhatIsFurthestBehind) {
    using Hints::SkillAdvice;
    using enum SkillPointType;
    PlayerData& player = *Grid::PLC->PlayerData;
    constexpr std::int32_t points = 40;
    player.Currency.SkillPoints = 300;
    const auto follow = [&player](int levels) {
        std::set<SkillPointType> advised;
        for (int i = 0; i < levels; ++i) {
            const SkillPointType skill = SkillAdvice::For(player, points);
            player.Skills.SetSkillValue(skill, player.Skills.GetSkillValue(skill) + 1);
            advised.insert(skill);
        }
        return advised;
    };
    EXPECT_EQ(SkillAdvice::For(player, points), None);
    EXPECT_GT(SkillAdvice::UsualLevel(player, Speed), player.Skills.Speed) << "many points are unspent";

    EXPECT_EQ(SkillAdvice::After(MatchStatisticsData(), points), Speed);
    EXPECT_TRUE(SkillAdvice::IsForLastMatch(Speed));
    EXPECT_EQ(follow(4), std::set{Speed});

    player.Currency.SkillPoints = 0;
    player.Skills.Speed = player.Skills.Stamina = 30;
    EXPECT_THAT(follow(4), testing::Not(testing::AnyOf(testing::Contains(Speed), testing::Contains(Stamina))));
    EXPECT_FALSE(SkillAdvice::IsForLastMatch(SkillAdvice::For(player, points)));

    for (const SkillPointType skill : {Power, Precision, ServePrecision}) player.Skills.SetSkillValue(skill, 30);
    EXPECT_EQ(SkillAdvice::For(player, points), Speed);

    MatchStatisticsData doubleFaults;
    doubleFaults.ServesStatistics.assign(3, {.GoalOfSide = PlayerCourtSides::TopPlayer,
                                             .GoalReason = GoalReasonTypes::BounceOutOfServeArea,
                                             .BallHitStatistics = {{.ShotType = ShotTypes::Serve}}});
    EXPECT_EQ(SkillAdvice::After(doubleFaults, points), ServePrecision);
    EXPECT_EQ(SkillAdvice::For(player, 0), None);
}

}  // namespace
