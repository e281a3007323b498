/*
 * Plays whole matches on paper to check the counting of points, games, sets and tiebreaks, the
 * change of server and the announcements. Scorecard turns strings of winners into points and
 * passes each through AddPlayerScore and then AdvanceToNextServe, on one shared Score. A game, a
 * set or the match thus follows from the points alone.
 */
#include <gtest/gtest.h>

#include "core/session/Grid.h"
#include "core/session/StartScene.h"
#include "core/types/GameplayExtentions.h"
#include "match/referee/Judge.h"
#include "support/GameRig.h"
#include "support/Sides.h"

namespace {

/// A match on paper, in which the bottom side serves first. In the texts, 'b' and 't' say who wins.
struct Scorecard : GameRig {
    // The start scene is loaded because the rules go by the judge's TotalSets and GamesInSet when
    // they count.
    explicit Scorecard(bool tiebreakOnly) : Rules(tiebreakOnly, Bottom, /*serveFromRight*/ true) { LoadStartScene(); }

    void Points(std::string_view winners) {
        for (const char winner : winners) {
            Rules.AddPlayerScore(winner == 'b' ? Bottom : Top, Score);
            // Has to follow every point, since the next server and his side are asked for before
            // the next one.
            Rules.AdvanceToNextServe(Score);
        }
    }

    void Games(std::string_view winners) {
        // Four points in a row win an ordinary game from 0:0. A tiebreak needs more, so it is
        // played with Points or ServersOf.
        for (const char winner : winners) Points(std::string(4, winner));
    }

    /// Before each of these points: the server, in capitals when he serves from the right.
    std::string ServersOf(std::string_view winners) {
        std::string servers;
        for (const char winner : winners) {
            // The bool picks the letter: index 0 is the small one for a serve from the left, 1 the
            // capital for the right.
            servers += (IsBottom(Rules.ServeSide()) ? "bB" : "tT")[Rules.ShouldServeFromRight()];
            Points({&winner, 1});
        }
        return servers;
    }

    MatchLogicType Rules;
    ::Score Score;
};

TEST(MatchLogicType, AGameTakesFourPointsAndTwoClear) {
    const Scorecard card(/*tiebreakOnly*/ false);
    // A game point is also reported for a score that has already won, such as 4:2 or 6:8. At 4:3
    // the game goes on, and at 3:3 neither side can win with the next point.
    const struct {
        int bottom, top;
        bool isWon, isGamePoint;
    } cases[] = {{4, 2, true, true},  {4, 3, false, true},  {3, 4, false, true}, {3, 3, false, false},
                 {3, 0, false, true}, {2, 0, false, false}, {6, 8, true, true}};
    for (const auto& c : cases) {
        SCOPED_TRACE(testing::Message() << c.bottom << ":" << c.top);
        EXPECT_EQ(card.Rules.gameEndScore({c.bottom, c.top}), c.isWon);
        EXPECT_EQ(card.Rules.gamePointScore({c.bottom, c.top}), c.isGamePoint);
    }
}

TEST(MatchLogicType, ATiebreakChangesServerAfterOnePointAndThenAfterEveryTwo) {
    Scorecard card(/*tiebreakOnly*/ true);
    // The first server has one point from the right. From then on each has two, the first from the
    // left and the second from the right.
    EXPECT_EQ(card.ServersOf("btbtbtbt"), "BtTbBtTb");
}

TEST(MatchLogicType, AServerKeepsHisGameAndBeginsItFromTheRight) {
    Scorecard card(/*tiebreakOnly*/ false);
    EXPECT_EQ(card.ServersOf("btbbb"
                             "tttt"
                             "b"),
              "BbBbB"
              "TtTt"
              "B");
}

TEST(MatchLogicType, ATiebreakMatchGoesOnUntilSomebodyIsTwoClear) {
    Scorecard card(/*tiebreakOnly*/ true);
    EXPECT_EQ(card.Rules.GetServeAnnouncement(), PreServeAnnouncementType::None);
    // Runs to 5:5 and then 6:5, where the next point would win.
    card.Points("bbbbbtttttb");
    EXPECT_EQ(card.Rules.GetServeAnnouncement(), PreServeAnnouncementType::MatchPoint);
    // Goes through 6:6 to 7:6. Seven points with a lead of one do not end the match.
    card.Points("tb");
    EXPECT_FALSE(card.Rules.CheckScoreForMatchEnd(card.Score));
    EXPECT_EQ(card.Rules.GetScoreAsString("Top", "Bottom"), "");

    card.Points("b");
    EXPECT_EQ(card.Score.ToString(), "8:6");
    EXPECT_EQ(card.Rules.LastBallStatus(), LastBallStatusType::MatchWon);
    // The name itself looks like a placeholder and must come out unchanged.
    EXPECT_EQ(card.Rules.GetScoreAsString("Top", "{0}"), "{0} wins!");
}

TEST(MatchLogicType, SixGamesAllLeadToATiebreakThatDecidesTheSet) {
    Scorecard card(/*tiebreakOnly*/ false);
    // Five games each and one more make 6:5, which wins the game but not yet the set.
    card.Games("bbbbbtttttb");
    EXPECT_EQ(card.Rules.LastBallStatus(), LastBallStatusType::GameWon);
    card.Games("t");
    EXPECT_EQ(card.Rules.GetServeAnnouncement(), PreServeAnnouncementType::Tiebreak);

    EXPECT_EQ(card.ServersOf("ttttttt"), "BtTbBtT");
    EXPECT_EQ(card.Rules.LastBallStatus(), LastBallStatusType::SetWon);
    // The set stands at 6:7, and the trailing zero belongs to the next set, which is already open.
    EXPECT_EQ(card.Score.GameBottomPlayerScoreList, (std::vector{6, 0}));
    EXPECT_EQ(card.Score.GameTopPlayerScoreList, (std::vector{7, 0}));
}

TEST(MatchLogicType, WhoReceivedTheFirstPointOfATiebreakServesFirstInTheNextSet) {
    // The tiebreaks last 7, 8, 9 and 10 points, so Top strikes the last serve in the first and
    // fourth, Bottom in the second and third. Top must open the next set each time, whoever served
    // last.
    for (const std::string_view tiebreak : {"ttttttt", "bttttttt", "bbttttttt", "bbbttttttt"}) {
        Scorecard card(/*tiebreakOnly*/ false);
        // After twelve games of alternating service the turn is back with Bottom, who begins the
        // tiebreak.
        card.Games("btbtbtbtbtbt");
        ASSERT_EQ(card.ServersOf(tiebreak).front(), 'B');
        EXPECT_EQ(card.ServersOf("tttt"
                                 "b"),
                  "TtTt"
                  "B")
            << tiebreak;
    }
}

TEST(MatchLogicType, TwoSetsOfThreeWinTheMatch) {
    Scorecard card(/*tiebreakOnly*/ false);
    // The sets go 6:0 and 5:7, so each side has one and nobody leads.
    card.Games(
        "bbbbbb"
        "bbbbbttttttt");
    EXPECT_FALSE(card.Rules.CheckScoreForMatchEnd(card.Score));
    EXPECT_EQ(card.Score.GetLeadingPlayer(), PlayerCourtSides::None);

    card.Games("bbbbtttttt");
    EXPECT_EQ(card.Rules.LastBallStatus(), LastBallStatusType::MatchWon);
    EXPECT_EQ(card.Score.GetLeadingPlayer(), Top);
    EXPECT_EQ(card.Score.GameTopPlayerScoreList, (std::vector{0, 7, 6, 0}));
}

TEST(MatchLogicType, TheAnnouncementNamesWhatTheNextPointCanWin) {
    using enum PreServeAnnouncementType;
    // The same games can lead to different words. At 5:4 for Bottom his game point is also a set
    // point, while Top's would only make it 5:5. A set point becomes a match point only for a side
    // that already has a set, as in the fifth and last rows.
    const struct {
        std::string_view games, points;
        PreServeAnnouncementType expected;
    } cases[] = {{"", "bbtt", None},
                 {"", "bbb", GamePoint},
                 {"ttttbbbbb", "ttbbb", SetPoint},
                 {"ttttbbbbb", "ttt", GamePoint},
                 {"bbbbbb"
                  "bbbbb",
                  "bbb", MatchPoint},
                 {"bbbbbb"
                  "ttttt",
                  "ttt", SetPoint},
                 {"tttttt"
                  "btbtbtbtbtbt",
                  "tttttt", MatchPoint}};
    for (const auto& c : cases) {
        SCOPED_TRACE(testing::Message() << c.games << " " << c.points);
        Scorecard card(/*tiebreakOnly*/ false);
        card.Games(c.games);
        card.Points(c.points);
        EXPECT_EQ(card.Rules.GetServeAnnouncement(), c.expected);
    }
}

TEST(MatchLogicType, AShorterFormatCountsAtOnce) {
    Scorecard card(/*tiebreakOnly*/ false);
    // Set after the rules were built, yet they apply from the next count on. With two games to a
    // set, 2:1 is not enough, but 3:1 is two clear and ends the match.
    Grid::JDG->TotalSets = 1;
    Grid::JDG->GamesInSet = 2;
    card.Games("btb");
    EXPECT_FALSE(card.Rules.CheckScoreForMatchEnd(card.Score));
    card.Games("b");
    EXPECT_TRUE(card.Rules.CheckScoreForMatchEnd(card.Score));
}

}  // namespace
