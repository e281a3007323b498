#include "support/TestMatch.h"

#include <gtest/gtest.h>

#include "app/Exhibition.h"
#include "core/session/Grid.h"
#include "match/character/adjustment/CharacterAutoServe.h"
#include "match/character/model/Character.h"
#include "match/character/motion/CharacterMotion.h"
#include "match/referee/Judge.h"
#include "recording/recorder/GameRecorder.h"

namespace {

void LeaveToTheTest(const MatchStartEventArgs& start) {
    for (Character* character : {start.BottomCharacter, start.TopCharacter}) {
        character->SetCommander(CommanderTypes::None);
        character->AutoServe()->SetEnabled(false);
    }
}

}  // namespace

TestMatch::TestMatch(TestMatchSettings settings) {
    Exhibition::Prepare();
    Grid::GMR->SetRecorderFormatMode(settings.Format);
    const auto match = Exhibition::Describe(settings.Seed);
    match->Type = settings.Type;
    match->IsTieBreakOnly = Grid::JDG->PlayTiebreakOnly = settings.IsTiebreakOnly;
    if (!settings.IsTiebreakOnly) {
        match->SetsCount = Grid::JDG->TotalSets;
        match->GamesCount = Grid::JDG->GamesInSet;
    }

    engine::Connection beforeFirstServe;
    if (!settings.IsPlayedByWalls) beforeFirstServe = Judge::MatchStart_E.Connect(LeaveToTheTest);
    Exhibition::Start(match);
}

Character& TestMatch::Player(PlayerCourtSides side) const {
    return *Grid::JDG->GetCharacter(side);
}

int TestMatch::StepsUntil(const std::function<bool()>& condition, int maxSteps) {
    for (int steps = 0; steps < maxSteps; ++steps) {
        if (condition()) return steps;
        Steps(1);
    }
    EXPECT_TRUE(condition()) << "after " << maxSteps << " steps";
    return maxSteps;
}

void TestMatch::WinPoint(PlayerCourtSides winner) {
    Grid::JDG->AddScore(winner, GoalReasonTypes::SecondBounceOnCourt);
}

void TestMatch::WinPointAndWalkBack(PlayerCourtSides winner) {
    const auto isWalking = [this](PlayerCourtSides side) {
        const CharacterMotion& motion = *Player(side).Motion();
        return motion.IsMotionexecuted() || motion.QueueMoveParams();
    };
    WinPoint(winner);
    StepsUntil([&] { return !isWalking(PlayerCourtSides::BottomPlayer) && !isWalking(PlayerCourtSides::TopPlayer); });
}

void TestMatch::SkipToNextServe() {
    Grid::JDG->InterruptTransition();
    StepsUntil([] { return !Grid::JDG->IsServeWaitAfterScore(); });
}
