/*
 * Checks when the referee's tuning shortens a character's run and when it redirects or leaves
 * alone a move order. TunedMatch starts a match of the chosen type; its helpers decide points,
 * send one order, or count the shortened ones in a thousand. An order travels through
 * PrepareSetMovePointCommand_E, whose handlers rewrite its position in place, so the tests compare
 * where it was sent with where it ends. Points come before orders where the losing streak is
 * tested, because the results switch the weakness on.
 */
#include "match/referee/modes/GameplayDifficultyTunningController.h"

#include <gtest/gtest.h>

#include "core/session/Grid.h"
#include "data/profile/PlayerData.h"
#include "match/character/model/Character.h"
#include "match/input/CharacterCommander.h"
#include "match/referee/Judge.h"
#include "match/referee/strike/CharacterGameBehaviour.h"
#include "support/Sides.h"
#include "support/TestMatch.h"

namespace {

// Stands in the lists of winners for a serve that nobody wins, which must break a losing streak.
constexpr PlayerCourtSides Fault = PlayerCourtSides::None;

struct TunedMatch : TestMatch {
    explicit TunedMatch(MatchTypes type) : TestMatch({.Type = type}) {}

    // Members are initialised after the base, so the match and its judge already exist when this
    // reference is bound.
    GameplayDifficultyTunningController& Tuning = Grid::JDG->GameplayDifficultytunningController();

    void Decide(const std::vector<PlayerCourtSides>& winners) {
        for (const PlayerCourtSides winner : winners) {
            WinPoint(winner);
            SkipToNextServe();
        }
    }

    /// Where the order goes that is given to a character in that state, one metre right of the baseline's middle.
    glm::vec3 Send(SetMovePointCommandEventArgs order, GameStates state = GameStates::RecoveryMovement) {
        Player(order.CourtSide).SetPosition({1, 0, 12});
        Player(order.CourtSide).GameBehaviour()->SetGameState(state);
        // The order is this function's own copy. Handlers change that copy, and the caller's order
        // stays as it was.
        CharacterCommander::PrepareSetMovePointCommand_E.Raise(order);
        return order.Position;
    }

    int WeakOf1000(PlayerCourtSides side, CommanderTypes source, GameStates state = GameStates::RecoveryMovement) {
        int weak = 0;
        // The character stands at z = 12 and is sent to z = 4. A shortened run ends one metre on,
        // at z = 11, while an untouched order still says 4 and is not counted.
        for (int i = 0; i < 1000; ++i) weak += Send({{1, 0, 4}, side, source}, state) == glm::vec3(1, 0, 11);
        return weak;
    }
};

}  // namespace

TEST(GameplayDifficultyTunningController, ANewcomersSecondLossInARowWeakensTheOpponentForGood) {
    using enum MatchTypes;
    // A league player is a newcomer up to 8 matches, whatever he has trained. In training both
    // counts matter: 8 and 4 still pass, 9 or 5 do not. The first row ends with a win, which does
    // not take the weakness back.
    const struct {
        MatchTypes Type;
        int LeagueMatches, TrainingMatches;
        std::vector<PlayerCourtSides> Winners;
        bool IsWeak;
    } cases[] = {{League, 8, 99, {Top, Top, Bottom}, true}, {League, 9, 0, {Top, Top}, false},
                 {League, 0, 0, {Top, Bottom, Top}, false}, {League, 0, 0, {Top, Fault, Top}, false},
                 {Training, 8, 4, {Top, Top}, true},        {Training, 0, 5, {Top, Top}, false},
                 {Training, 9, 0, {Top, Top}, false},       {Friendly, 0, 0, {Top, Top}, false}};
    for (const auto& c : cases) {
        TunedMatch match(c.Type);
        PlayerData player;
        player.Statistics.LeagueMatchesPlayed = c.LeagueMatches;
        player.Statistics.TrainingMatchesPlayed = c.TrainingMatches;
        // Initialised by hand, so that the counts of the row are in place before the first point
        // is decided.
        match.Tuning.SubscribeAndInit(player, c.Type);

        match.Decide(c.Winners);

        EXPECT_EQ(match.Tuning.IsWeakRecoveryUsedInMatch(), c.IsWeak) << "case " << &c - cases;
    }
}

TEST(GameplayDifficultyTunningController, SevenInTenRecoveriesOfTheComputerStopAfterAMetre) {
    TunedMatch match(MatchTypes::League);
    EXPECT_EQ(match.WeakOf1000(Top, CommanderTypes::WallAI), 0);
    match.Decide({Top, Top});

    // For 1000 draws at 0.7 the standard deviation is about 14.5, so a margin of 50 lets chance
    // fail this only rarely.
    EXPECT_NEAR(match.WeakOf1000(Top, CommanderTypes::WallAI), 700, 50);
    EXPECT_NEAR(match.WeakOf1000(Top, CommanderTypes::PluginAI), 700, 50);
    EXPECT_EQ(match.WeakOf1000(Top, CommanderTypes::Human), 0);
    EXPECT_EQ(match.WeakOf1000(Bottom, CommanderTypes::WallAI), 0);
    EXPECT_EQ(match.WeakOf1000(Top, CommanderTypes::WallAI, GameStates::ServePreparation), 0);
    // An opponent with this id is exempt. The id stays on the player, so this check has to come
    // last.
    match.Player(Top).PlayerData()->FacebookId = "1234";
    EXPECT_EQ(match.WeakOf1000(Top, CommanderTypes::WallAI), 0);
}

TEST(GameplayDifficultyTunningController, TheWallsFlagAndTheDevelopersSwitchWeakenEveryOrder) {
    TunedMatch match(MatchTypes::Friendly);
    EXPECT_EQ(match.Send({{1, 0, 4}, Top, CommanderTypes::WallAI, false, /*IsForseWeakRecovery*/ true}),
              glm::vec3(1, 0, 11));

    match.Tuning.IsConstantWeakRecovery = true;
    EXPECT_EQ(match.WeakOf1000(Bottom, CommanderTypes::Human), 1000);
    // The test leaves the switch alone here, so the zero shows that the end of the match stops the
    // rewriting.
    Grid::JDG->EndMatch(Top);
    EXPECT_EQ(match.WeakOf1000(Bottom, CommanderTypes::Human), 0);
}

TEST(GameplayDifficultyTunningController, AnAgentIsKeptFromHopelessPlaces) {
    using enum GameStates;
    // Send puts the character at (1, 0, 12). The fourth row therefore holds him where he stands,
    // and the first draws him from x = -3 to 0.35 and back to z = 12. The other rows pass through
    // unchanged, by their place, state or source.
    const struct {
        CommanderTypes Source;
        GameStates State;
        glm::vec3 Ordered, Goes;
    } cases[] = {{CommanderTypes::PluginAI, RecoveryMovement, {-3, 0, 10}, {0.35f, 0, 12}},
                 {CommanderTypes::PluginAI, RecoveryMovement, {2.5f, 0, 10}, {2.5f, 0, 10}},
                 {CommanderTypes::PluginAI, PrepareReceiveServe, {-3, 0, 10}, {-3, 0, 10}},
                 {CommanderTypes::PluginAI, PrepareReceiveServe, {-1.5f, 0, 10}, {1, 0, 12}},
                 {CommanderTypes::PluginAI, ServePreparation, {-3, 0, 10}, {-3, 0, 10}},
                 {CommanderTypes::WallAI, RecoveryMovement, {-3, 0, 10}, {-3, 0, 10}}};
    TunedMatch match(MatchTypes::Friendly);
    for (const auto& c : cases) EXPECT_EQ(match.Send({c.Ordered, Top, c.Source}, c.State), c.Goes) << &c - cases;
}

TEST(GameplayDifficultyTunningController, InTheVeryFirstMatchThePlayerCannotMissUntilTwoPointsAhead) {
    TunedMatch match(MatchTypes::Tutorial);
    Grid::JDG->CurrentOrPreviousMatch()->IsFirstTutorialMatch = true;
    Grid::JDG->RestartAsBasicTraining();
    Grid::JDG->PlayIfRequested();

    // The player's lead goes 1, 2, 1. Help stops at two points ahead and returns as soon as the
    // lead shrinks.
    for (const auto& [winner, isHelped] : {std::pair{Bottom, true}, {Bottom, false}, {Top, true}}) {
        match.Decide({winner});
        EXPECT_EQ(match.Player(Bottom).GameBehaviour()->IsNeverMiss, isHelped);
    }
}
