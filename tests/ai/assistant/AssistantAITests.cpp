#include <gmock/gmock.h>

#include "ai/assistant/AssistantAI.h"
#include "ai/learning/PluginAgent.h"
#include "core/session/Grid.h"
#include "core/session/SessionController.h"
#include "data/profile/PlayerData.h"
#include "match/character/model/Character.h"
#include "match/referee/Judge.h"
#include "match/referee/strike/CharacterGameBehaviour.h"
#include "support/Sides.h"
#include "support/TestMatch.h"

namespace {

class AssistantAITest : public testing::Test {
protected:
    explicit AssistantAITest(bool isPlayedByWalls = false)
        : Match({.Type = MatchTypes::Training, .IsPlayedByWalls = isPlayedByWalls}) {
        Grid::JDG->TiebreakPoints = 100;
        Assistant.SetActive(true, *Grid::SEC->CurrentMatch);
    }

    void BeFirstMatch() {
        Grid::SEC->CurrentMatch->IsFirstTutorialMatch = true;
        Assistant.InitAssistant();
    }

    void Point(PlayerCourtSides winner, GoalReasonTypes reason = GoalReasonTypes::SecondBounceOnCourt) {
        Grid::JDG->AddScore(winner, reason);
        Match.SkipToNextServe();
    }

    /// What becomes of that decision of its agent.
    SuggestedTennisAction Suggest(ActionsType type, glm::vec3 position, ShotTypes shotType = ShotTypes::None) {
        TennisActionExt decision;
        decision.Action = {0, type, true, position, shotType, 1, 1, false, TimingState::None};
        Assistant.Bridge().StandIn = [decision](const AgentView&, bool) { return decision; };
        Assistant.SetActing(false);
        Match.Player(Bottom).GameBehaviour()->SetGameState(GameStates::RecoveryMovement);
        Match.Steps(1);

        Assistant.SuggestedMoveAction = Assistant.SuggestedShotAction = std::nullopt;
        Assistant.SetActing(true);
        Suggestions.clear();
        Match.Steps(2);
        return Suggestions.at(0);
    }

    void Place(PlayerCourtSides side, glm::vec3 position) {
        Match.Player(side).Motion()->StopAndSetPosition(position, /*isUpdateAnimation*/ true);
    }

    TestMatch Match;
    AssistantAI& Assistant = *Match.Player(Bottom).AssistantAI();
    std::vector<SuggestedTennisAction> Suggestions;

private:
    engine::Connection _listening = AssistantAI::AssistantSuggection_E.Connect(
        [this](const AssistantAI::AssistantSuggestionEventArgs& sent) { Suggestions.push_back(sent.SuggestedAction); });
};

struct AssistantInRalliesTest : AssistantAITest {
    AssistantInRalliesTest() : AssistantAITest(/*isPlayedByWalls*/ true) {}
};

TEST_F(AssistantInRalliesTest, AdvisesOncePerBallFromItsOwnKnowledgeAndCommandsNothing) {
    EXPECT_GT(Assistant.CurrentActionsCount().Primary, 100u);
    BeFirstMatch();
    int moves = 0, shots = 0;
    const engine::Connection eachBall = CharacterGameBehaviour::HitBall_E.Connect([&](const HitBallEventArgs& hit) {
        const auto count = [&](ActionsType type) {
            return std::ranges::count(Suggestions, type, &SuggestedTennisAction::ActionType);
        };
        if (!hit.IsServeHit) {
            EXPECT_LE(count(ActionsType::SetMovePoint), 1);
            EXPECT_LE(count(ActionsType::SetHitPoint), 1);
        }
        moves += count(ActionsType::SetMovePoint);
        shots += count(ActionsType::SetHitPoint);
        Suggestions.clear();
    });
    const engine::Connection commands = CharacterCommander::SetMovePointCommand_E.Connect(
        [](const SetMovePointCommandEventArgs& move) { EXPECT_NE(move.CommandSource, CommanderTypes::PluginAI); });
    Match.Steps(3000);
    EXPECT_GE(moves, 5);
    EXPECT_GE(shots, 5);
}

TEST_F(AssistantAITest, HelpsABeginnerFromFourLostPointsUntilTwoAreWon) {
    for (const int matchesPlayed : {9, 10}) {
        Match.Player(Bottom).PlayerData()->Statistics.TrainingMatchesPlayed = matchesPlayed;
        Assistant.InitAssistant();
        std::string helped;
        for (const char point : std::string_view("LLLWLLLLWLW")) {
            Point(point == 'W' ? Bottom : Top);
            helped += Assistant.IsSendMoveSuggestion && Assistant.IsSendShotSuggestion ? '+' : '-';
        }
        EXPECT_EQ(helped, matchesPlayed < 10 ? "-------+++-" : "-----------");
    }
}

TEST_F(AssistantAITest, ABallThatWasNotPlayedBringsShotAdviceForOnePoint) {
    Point(Top, GoalReasonTypes::MissingShootPoint);
    EXPECT_TRUE(Assistant.IsSendShotSuggestion && Assistant.IsSendLobSuggection);
    EXPECT_FALSE(Assistant.IsSendMoveSuggestion);
    Point(Top);
    EXPECT_FALSE(Assistant.IsSendShotSuggestion || Assistant.IsSendLobSuggection);
}

TEST_F(AssistantAITest, InsistsOnARecoveryOnlyWhenItIsFarAndTheLastWasMissed) {
    using enum SuggestionDisplayType;
    BeFirstMatch();
    Place(Bottom, {1, 0, -10});
    const auto typeFor = [&](glm::vec3 place) { return Suggest(ActionsType::SetMovePoint, place).SuggestionType; };
    EXPECT_EQ(typeFor({-3, 0, -12}), Hint);

    CharacterMotion::RecoveryStatus_E.Raise({.CharacterSide = Bottom, .IsMissingRecovery = true});
    EXPECT_EQ(typeFor({0, 0, -11}), None);
    EXPECT_EQ(typeFor({0, 0, -12.9f}), Hint);
    EXPECT_EQ(typeFor({0, 0, -13.1f}), Blocker);
    EXPECT_EQ(typeFor({-1.1f, 0, -10}), Blocker);
    EXPECT_EQ(typeFor({2.1f, 0, -12}), Blocker);

    const SuggestedTennisAction toNet = Suggest(ActionsType::SetMovePoint, {0, 0, -5});
    EXPECT_TRUE(toNet.IsMoveToNetSuggestion);
    EXPECT_EQ(toNet.SuggestionType, Hint);
}

TEST_F(AssistantAITest, SuggestsNoLobOverABaselinerAndNoShotDownTheMiddle) {
    BeFirstMatch();
    Place(Top, {2, 0, 8.5f});
    EXPECT_EQ(Suggest(ActionsType::SetHitPoint, {2, 0, 10}, ShotTypes::Lob).ShotType(), ShotTypes::None);
    EXPECT_LT(Suggest(ActionsType::SetHitPoint, {0.5f, 0, 10}).Position().x, -1);

    Place(Top, {2, 0, 5});
    EXPECT_EQ(Suggest(ActionsType::SetHitPoint, {2, 0, 10}, ShotTypes::Lob).ShotType(), ShotTypes::Lob);
}

}  // namespace
