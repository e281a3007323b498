/*
 * Starts one match of each kind and checks that skills are shifted at its start and restored at
 * its end. The modifier belongs to the judge and outlives each match, so its settings are made
 * before every start.
 */
#include "match/referee/modes/GlobalParametrsModifier.h"

#include <gtest/gtest.h>

#include "app/Exhibition.h"
#include "core/session/Grid.h"
#include "data/profile/PlayerData.h"
#include "match/referee/Judge.h"
#include "support/TestMatch.h"

TEST(GlobalParametrsModifier, SkillsAreChangedByTheKindOfMatchAndComeBackAtItsEnd) {
    using enum MatchTypes;
    const struct {
        MatchTypes Type;
        bool IsModifying;
        // From a Power of 20, League adds 3 and 7 and gives 23 and 27. Tutorial sets both to 1
        // regardless of the amounts, and Server ignores the switch.
        int BottomLevel, TopLevel;
    } cases[] = {{Tutorial, true, 1, 1}, {League, true, 23, 27}, {League, false, 20, 20}, {Server, true, 20, 20}};

    TestMatch rig;
    Grid::JDG->EndMatch(PlayerCourtSides::TopPlayer);
    GlobalParametrsModifier& modifier = Grid::JDG->ParametrsModifier();
    modifier.BottomCharacterModificationAmount = 3;
    modifier.TopCharacterModificationAmount = 7;

    for (const auto& c : cases) {
        SCOPED_TRACE(&c - cases);
        const auto match = Exhibition::Describe(/*seed*/ 1);
        match->Type = c.Type;
        for (const auto& player : {match->PlayerData, match->OpponentData}) {
            player->Skills.SetSkillValue(SkillPointType::Power, 20);
            player->RecalculateSkills(/*clampOriginalSkills*/ true, /*useEquipment*/ true);
        }
        // Copied after the recalculation, so that FinalSkills already reflects the Power of 20
        // when it is compared below.
        const PlayerData before = *match->PlayerData;
        modifier.IsModifyParametrs = c.IsModifying;

        Exhibition::Start(match);
        EXPECT_EQ(match->PlayerData->Skills.GetSkillValue(SkillPointType::Power), c.BottomLevel);
        EXPECT_EQ(match->OpponentData->Skills.GetSkillValue(SkillPointType::Power), c.TopLevel);
        // The final skills must differ exactly in the rows where the level does.
        EXPECT_EQ(match->PlayerData->FinalSkills == before.FinalSkills, c.BottomLevel == 20);

        Grid::JDG->EndMatch(PlayerCourtSides::TopPlayer);
        EXPECT_EQ(match->PlayerData->FinalSkills, before.FinalSkills);
        EXPECT_EQ(match->OpponentData->Skills.GetSkillValue(SkillPointType::Power), 20);
    }
}
