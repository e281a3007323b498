#include "profile/offers/SkillAdvice.h"

#include "match/referee/statistics/MatchStatisticsData.h"
#include "support/BoxCareer.h"

namespace {

struct SkillAdviceInALeague : BoxCareer {};

TEST_F(SkillAdviceInALeague, IsWhatTheMatchAsksForUntilThatIsWellAboveTheUsualThenWhatLagsMost) {
    using Hints::SkillAdvice;
    using enum SkillPointType;
    constexpr std::int32_t points = 40;
    PlayerData& player = *Grid::PLC->PlayerData;
    const auto learn = [&](SkillPointType skill, std::int32_t aheadOfLeague) {
        player.Skills.SetSkillValue(skill, SkillAdvice::UsualLevel(skill).value() + aheadOfLeague);
        player.RecalculateSkills(/*clampOriginalSkills*/ true, /*useEquipment*/ false);
    };
    EXPECT_EQ(SkillAdvice::For(player, points), None);

    for (const SkillPointType skill : {Speed, Power, Stamina, Precision, ServePower, ServePrecision}) learn(skill, 0);
    learn(Stamina, -4);
    EXPECT_EQ(SkillAdvice::After(MatchStatisticsData(), points), Speed);
    learn(Speed, 7);
    EXPECT_EQ(SkillAdvice::For(player, points), Stamina);
    EXPECT_EQ(SkillAdvice::After(MatchStatisticsData(), points), Stamina);
    EXPECT_EQ(SkillAdvice::For(player, 0), None);
}

}  // namespace
