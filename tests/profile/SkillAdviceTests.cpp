#include "profile/offers/SkillAdvice.h"

#include <gmock/gmock.h>

#include <set>

#include "match/referee/statistics/MatchStatisticsData.h"
#include "support/BoxCareer.h"

namespace {

struct SkillAdviceInALeague : BoxCareer {};

TEST_F(SkillAdviceInALeague, IsForWhatTheMatchLackedUntilThatIsAboveTheLeagueThenForWhatIsFurthestBehind) {
    using Hints::SkillAdvice;
    using enum SkillPointType;
    PlayerData& player = *Grid::PLC->PlayerData;
    constexpr std::int32_t points = 40;
    const auto follow = [&player](int levels) {
        std::set<SkillPointType> advised;
        for (int i = 0; i < levels; ++i) {
            const SkillPointType skill = SkillAdvice::For(player, points);
            player.Skills.SetSkillValue(skill, player.Skills.GetSkillValue(skill) + 1);
            player.RecalculateSkills(/*clampOriginalSkills*/ true, /*useEquipment*/ false);
            advised.insert(skill);
        }
        return advised;
    };
    EXPECT_EQ(SkillAdvice::For(player, points), None);

    EXPECT_EQ(SkillAdvice::After(MatchStatisticsData(), points), Speed);
    EXPECT_TRUE(SkillAdvice::IsForLastMatch(Speed));
    EXPECT_EQ(follow(4), std::set{Speed});

    player.Skills.Speed = SkillAdvice::UsualLevel(Speed).value() * 2;
    player.Skills.Stamina = SkillAdvice::UsualLevel(Stamina).value();
    player.RecalculateSkills(/*clampOriginalSkills*/ true, /*useEquipment*/ false);
    EXPECT_THAT(follow(4), testing::Not(testing::AnyOf(testing::Contains(Speed), testing::Contains(Stamina))));
    EXPECT_FALSE(SkillAdvice::IsForLastMatch(SkillAdvice::For(player, points)));

    for (const SkillPointType skill : {Power, Precision, ServePrecision})
        player.Skills.SetSkillValue(skill, SkillAdvice::UsualLevel(skill).value() + 1);
    player.RecalculateSkills(/*clampOriginalSkills*/ true, /*useEquipment*/ false);
    EXPECT_EQ(SkillAdvice::For(player, points), Speed);

    MatchStatisticsData doubleFaults;
    doubleFaults.ServesStatistics.assign(3, {.GoalOfSide = PlayerCourtSides::TopPlayer,
                                             .GoalReason = GoalReasonTypes::BounceOutOfServeArea,
                                             .BallHitStatistics = {{.ShotType = ShotTypes::Serve}}});
    EXPECT_EQ(SkillAdvice::After(doubleFaults, points), ServePrecision);
    EXPECT_EQ(SkillAdvice::For(player, 0), None);
}

}  // namespace
