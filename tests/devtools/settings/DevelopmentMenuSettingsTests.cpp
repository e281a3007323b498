#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "core/session/Grid.h"
#include "devtools/settings/DevelopmentMenuSettings.h"
#include "match/character/model/Character.h"
#include "match/referee/Judge.h"
#include "match/referee/strike/CharacterGameBehaviour.h"
#include "recording/format/Record.h"
#include "support/RecordedMatch.h"
#include "support/Sides.h"

namespace {

TEST(DevelopmentMenuSettings, AReplayPlaysWithTheRecordedSettingsAndGivesTheOwnBack) {
    RecordedMatch match(RecordFormatMode::Full);
    bool& usesCircle = match.Player(Bottom).GameBehaviour()->IsUseShotCircle;
    usesCircle = false;
    const engine::Bytes file = match.Finish();
    EXPECT_THAT(match.Recording().DevelopmentMenuSettings, testing::HasSubstr("<CommanderType>WallAI</CommanderType>"));

    usesCircle = true;
    match.Watch(file);
    EXPECT_FALSE(usesCircle);
    match.WatchToTheEnd();
    EXPECT_TRUE(usesCircle);
}

TEST(DevelopmentMenuSettings, ATextThatCannotBeReadChangesNothing) {
    RecordedMatch match(RecordFormatMode::Full);
    const std::string before = DevelopmentMenuSettings::Capture().ToString();
    for (const char* text :
         {"", "<a", "<Other/>", "<DevelopmentMenuSettings><AISettingsState/></DevelopmentMenuSettings>"}) {
        DevelopmentMenuSettings::Parse(text).Apply();
        EXPECT_EQ(DevelopmentMenuSettings::Capture().ToString(), before) << text;
    }
}

TEST(DevelopmentMenuSettings, ACharacterWithoutSettingsKeepsAPlayer) {
    RecordedMatch match(RecordFormatMode::Full);
    DevelopmentMenuSettings::Parse(
        "<DevelopmentMenuSettings><AISettingsState><BottomPlayerSettings/></AISettingsState>"
        "</DevelopmentMenuSettings>")
        .Apply();
    EXPECT_EQ(match.Player(Bottom).CommanderType(), CommanderTypes::Human);
}

}  // namespace
