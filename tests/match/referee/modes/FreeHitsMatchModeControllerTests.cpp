/*
 * Exercises free practice, where the player's last commanded shot is remembered, can be repeated,
 * and can be saved to a file and loaded in another match. The Practice fixture starts such a
 * match, gives Bottom a fixed command and waits for the strike. The tests then compare positions,
 * targets and settings across rallies and matches, and check that missing or damaged data is
 * refused with a bug report.
 */
#include "match/referee/modes/FreeHitsMatchModeController.h"

#include <gtest/gtest.h>

#include "ai/wall/WallAI.h"
#include "core/session/Grid.h"
#include "core/types/Global.h"
#include "core/util/RandomGenerator.h"
#include "data/profile/PlayerData.h"
#include "engine/formats/Json.h"
#include "engine/scene/Scene.h"
#include "engine/storage/Files.h"
#include "match/character/model/Character.h"
#include "match/character/motion/CharacterMotion.h"
#include "match/referee/Judge.h"
#include "match/referee/strike/CharacterGameBehaviour.h"
#include "support/Sides.h"
#include "support/TestMatch.h"

using engine::Json;

namespace {

// Standpoint is on Bottom's half and Aim on Top's, since Bottom's side has negative z.
constexpr glm::vec3 Standpoint{2, 0, -10}, Aim{-2, 0, 8};

struct Practice : TestMatch {
    Practice() : TestMatch({.Type = MatchTypes::Free}) {}

    // The TestMatch base is constructed before this initializer runs, so the judge already exists
    // when the reference is bound.
    FreeHitsMatchModeController& Mode = Grid::JDG->FreeHitsMatchController();
    const std::string File = engine::Files::SavesPath("/shot.json");

    glm::vec3 PlaceOf(PlayerCourtSides side) const { return Player(side).RootTransform().Position(); }

    void Command() {
        // Bottom is moved first, so the command is given from Standpoint, the place where the
        // tests expect the next rally to begin.
        Player(Bottom).Motion()->StopAndSetPosition(Standpoint, /*isUpdateAnimation*/ true);
        Player(Bottom).GameBehaviour()->SetNextHitPoint(std::make_shared<ShotPoint>(Aim, ShotTypes::TopSpin));
    }

    HitInfo AwaitStrike() {
        std::optional<HitInfo> strike;
        // The handler writes to strike by reference. Being declared later, heard is destroyed
        // before strike.
        const auto heard =
            CharacterGameBehaviour::HitBall_E.Connect([&](const HitBallEventArgs& hit) { strike = hit.HitInfo; });
        StepsUntil([&] { return strike.has_value(); });
        return strike.value();
    }

    void NextRally() {
        Grid::JDG->InterruptServe();
        SkipToNextServe();
    }
};

}  // namespace

TEST(FreeHitsMatchModeController, NobodyTiresAndTheWallNeverScattersUntilThePracticeEnds) {
    Practice practice;
    for (const bool isPractising : {true, false}) {
        EXPECT_EQ(engine::Scenes::FindByName("BottomRecoveryPoint") != nullptr, isPractising);
        EXPECT_EQ(practice.Player(Top).GameBehaviour()->IsUseShotCircle, !isPractising);
        for (const PlayerCourtSides side : {Bottom, Top}) {
            EXPECT_EQ(practice.Player(side).GameBehaviour()->StaminaController().IsModifyStaminaWithGameEvents,
                      !isPractising);
        }
        // Ending the match in the first pass makes the second pass check that all the practice
        // settings are back to normal.
        if (isPractising) Grid::JDG->EndMatch(Top);
    }
}

TEST(FreeHitsMatchModeController, OnlyThePlayersCommandIsRememberedAndTheNextRallyBeginsThere) {
    Practice practice;
    const glm::vec3 start = practice.PlaceOf(Bottom);
    EXPECT_FALSE(Grid::JDG->IsServing());
    // A command for Top must leave no saved shot, and Bottom must return to its usual start
    // instead of moving elsewhere.
    practice.Player(Top).GameBehaviour()->SetNextHitPoint(std::make_shared<ShotPoint>(-Aim, ShotTypes::TopSpin));
    practice.NextRally();
    EXPECT_FALSE(practice.Mode.IsShotDataSaved());
    EXPECT_LT(glm::distance(practice.PlaceOf(Bottom), start), 0.05f);

    practice.Command();
    practice.AwaitStrike();
    practice.NextRally();
    EXPECT_LT(glm::distance(practice.PlaceOf(Bottom), Standpoint), 0.05f);
}

TEST(FreeHitsMatchModeController, InServeModeEveryRallyOpensWithTheChosenServe) {
    Practice practice;
    practice.Command();
    practice.Mode.IsUseServeMode = true;
    practice.Mode.ServingSide = Top;
    practice.Mode.IsServeFromRight = false;

    // Two rallies show that the chosen serve is not used up by the first one.
    for (int rally = 0; rally < 2; ++rally) {
        practice.NextRally();
        EXPECT_TRUE(Grid::JDG->IsServing());
        EXPECT_EQ(Grid::JDG->ServeSide(), Top);
        EXPECT_FALSE(Grid::JDG->IsServeFromRight());
        // A shot was commanded from Standpoint, but the serve settings take precedence, so Bottom
        // must not begin there.
        EXPECT_GT(glm::distance(practice.PlaceOf(Bottom), Standpoint), 1);
    }
}

TEST(FreeHitsMatchModeController, ARepeatedShotScattersExactlyAsBeforeAlsoFromAFileInAnotherRun) {
    std::string saved;
    HitInfo first;
    {
        Practice practice;
        // Lob height and precision are set before the command, so they are part of what the shot
        // is saved with.
        Global::MaxLobHeight = 7;
        practice.Player(Bottom).PlayerData()->FinalSkills.SetSkillValue(SkillPointType::Precision, 9);
        practice.Command();
        first = practice.AwaitStrike();
        // Without scatter the target would equal Aim, and the repeats below would match without
        // proving anything about the random numbers.
        ASSERT_NE(first.TargetPos, Aim);
        ASSERT_TRUE(practice.Mode.SaveLastShotData(practice.File));
        saved = *engine::Files::ReadText(practice.File);

        practice.NextRally();
        ASSERT_TRUE(practice.Mode.RepeatLastShot(/*isApplyToBottomCharacter*/ true));
        EXPECT_EQ(practice.AwaitStrike().TargetPos, first.TargetPos);
    }

    Practice later;
    // The new match is back at the default 6, so the 7 at the end can only come from the loaded
    // file.
    EXPECT_EQ(Global::MaxLobHeight, 6);
    engine::Files::WriteText(later.File, saved);
    ASSERT_TRUE(later.Mode.LoadShotData(later.File));
    ASSERT_TRUE(later.Mode.RepeatLastShot(/*isApplyToBottomCharacter*/ true));

    const HitInfo again = later.AwaitStrike();
    EXPECT_EQ(again.TargetPos, first.TargetPos);
    // Equal iterations show that the repeat drew from the same point of the random sequence, not
    // just that it hit the same spot.
    EXPECT_EQ(again.RandomGeneratorIteration, first.RandomGeneratorIteration);
    EXPECT_EQ(Global::MaxLobHeight, 7);
}

TEST(FreeHitsMatchModeController, ThePlayerRunsToTheMarkerAfterTheShot) {
    Practice practice;
    practice.Mode.UseRecoveryForBottomCharacter = true;
    practice.Player(Top).SetCommander(CommanderTypes::None);
    const glm::vec3 marker = practice.Mode.RecoveryMarker()->Transform().Position();

    practice.Command();
    practice.AwaitStrike();

    // The comparison is exact: the player has to arrive on the marker itself, not merely pass near
    // it.
    practice.StepsUntil([&] { return practice.Player(Bottom).Motion()->ExecutedMotionPosition() == marker; }, 100);
}

TEST(FreeHitsMatchModeController, WithoutAShotThereIsNothingToSaveOrRepeat) {
    Practice practice;
    EXPECT_FALSE(practice.Mode.SaveLastShotData(practice.File));
    EXPECT_FALSE(engine::Files::Exists(practice.File));
    EXPECT_EQ(practice.TakeBugReports().size(), 1);

    EXPECT_FALSE(practice.Mode.RepeatLastShot(/*isApplyToBottomCharacter*/ true));
    EXPECT_FALSE(practice.Mode.LoadShotData(practice.File));
    // Taking the reports also empties the list. The failed save was counted above, so these two
    // come from the repeat and the load.
    EXPECT_EQ(practice.TakeBugReports().size(), 2);
}

TEST(FreeHitsMatchModeController, ADamagedFileIsReportedAndChangesNothing) {
    Practice practice;
    practice.Command();
    // A command is enough for saving; no strike has to happen first.
    ASSERT_TRUE(practice.Mode.SaveLastShotData(practice.File));
    const Json sound = Json::Parse(*engine::Files::ReadText(practice.File));
    // Builds a copy of the sound shot with one value replaced. With an empty inner key the
    // top-level member itself is replaced; otherwise the member is put back as it was and one
    // entry inside it is overwritten.
    const auto with = [&](std::string_view key, std::string_view inner, Json value) {
        Json shot = sound;
        inner.empty() ? shot.Set(key, value) : shot.Set(key, sound[key]).Set(inner, value);
        return shot.ToString();
    };
    // The cases range from incomplete text to wrong types and numbers out of range. 1e300 is a
    // valid double but far beyond a float's limit of about 3.4e38, and 2'000'000'000 still fits a
    // 32-bit int, so it must be refused for its size, not for failing to parse.
    const std::string damaged[] = {"",
                                   "{}",
                                   sound.ToString().substr(0, 200),
                                   with("BottomCharacterPosBeforeShot", "x", nullptr),
                                   with("TopCharacterPosBeforeShot", "z", 1e300),
                                   with("GameplayParams", "LobEndHeight", "high"),
                                   with("GameplayParams", "LobEndHeight", 1e300),
                                   with("BottomCharacterSkills", "PWR", -1),
                                   with("TopCharacterSkills", "SPD", 2'000'000'000),
                                   with("RandomGeneratorItteration", "", 2'000'000'000),
                                   with("SurfaceType", "", 17)};
    // The shot was saved while the height was 6. A load that applied some values before noticing
    // the damage could put that back, which 7 makes visible.
    Global::MaxLobHeight = 7;

    for (const std::string& text : damaged) {
        // The loop variable is a reference into the array, so the pointer difference is the index
        // of the failing case.
        SCOPED_TRACE(&text - damaged);
        engine::Files::WriteText(practice.File, text);
        EXPECT_FALSE(practice.Mode.LoadShotData(practice.File));
        EXPECT_EQ(practice.TakeBugReports().size(), 1);
        EXPECT_EQ(Global::MaxLobHeight, 7);
    }
}
