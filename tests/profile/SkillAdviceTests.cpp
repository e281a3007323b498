#include "profile/offers/SkillAdvice.h"

#include <gmock/gmock.h>

#include <set>

#include "match/referee/statistics/MatchStatisticsData.h"
#include "support/BoxCareer.h"

namespace {

struct SkillAdviceInALeague : BoxCareer {};

TEST_F(SkillAdviceInALeague, BeginsWithWhatTheMatchLackedAndGoesOnToOthersAsItIsFollowed) {
    using Hints::SkillAdvice;
    using enum SkillPointType;
    PlayerData& player = *Grid::PLC->PlayerData;
    constexpr std::int32_t points = 40;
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

    EXPECT_EQ(SkillAdvice::After(MatchStatisticsData(), points), Speed);
    EXPECT_EQ(follow(4), std::set{Speed});
    EXPECT_THAT(follow(40), testing::IsSupersetOf({Speed, Stamina, Power}));
    EXPECT_GT(player.Skills.Speed, player.Skills.Stamina);
    EXPECT_GT(player.Skills.Stamina, player.Skills.Power);

    MatchStatisticsData doubleFaults;
    doubleFaults.ServesStatistics.assign(3, {.GoalOfSide = PlayerCourtSides::TopPlayer,
                                             .GoalReason = GoalReasonTypes::BounceOutOfServeArea,
                                             .BallHitStatistics = {{.ShotType = ShotTypes::Serve}}});
    EXPECT_EQ(SkillAdvice::After(doubleFaults, points), ServePrecision);
    EXPECT_EQ(SkillAdvice::For(player, 0), None);
}

}  // namespace
