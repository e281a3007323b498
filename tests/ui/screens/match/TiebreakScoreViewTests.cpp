#include "ui/screens/match/TiebreakScoreView.h"

#include <gtest/gtest.h>

#include "core/session/Grid.h"
#include "core/session/SessionController.h"
#include "core/types/GameplayExtentions.h"
#include "data/profile/PlayerData.h"
#include "engine/ui/files/Template.h"
#include "engine/ui/graphics/Text.h"
#include "match/referee/Judge.h"
#include "support/TestMatch.h"

using enum PlayerCourtSides;
using UI::Match::TiebreakScoreView;

namespace {

struct ScoreRig : TestMatch {
    using TestMatch::TestMatch;

    TiebreakScoreView& View = engine::Template::Load("Match/TiebreakScoreView").Instantiate<TiebreakScoreView>();

    template <class T> T& Node(std::string_view name) const { return *View.Object().FindBelow(name)->Get<T>(); }
    bool Shows(std::string_view name) const { return Node<engine::Graphic>(name).Tint().a > 0; }
    bool ShowsBallOf(PlayerCourtSides side) const { return Shows(IsTop(side) ? "_serveBallTop" : "_serveBallBottom"); }

    /// As far as it can be seen: "3:" while the top side's figure is gone.
    std::string Points() const {
        const auto figure = [this](std::string_view name) { return Shows(name) ? Node<engine::Text>(name).Get() : ""; };
        return figure("_bottomScoreLabel") + ":" + figure("_topScoreLabel");
    }

    void Win(PlayerCourtSides side, int points) {
        for (; points > 0; --points) {
            WinPoint(side);
            SkipToNextServe();
        }
    }
};

}  // namespace

TEST(TiebreakScoreView, OnlyTheWinnersFigureFadesAndComesBackASecondLaterEvenInAPause) {
    ScoreRig rig;
    rig.WinPoint(TopPlayer);
    Grid::SEC->SetGamePaused(true);

    rig.Frames(45);
    EXPECT_EQ(rig.Points(), "0:");
    rig.Frames(10);
    EXPECT_EQ(rig.Points(), "0:1");
}

TEST(TiebreakScoreView, ANewServeShowsTheScoreAtOnce) {
    ScoreRig rig;
    rig.Win(BottomPlayer, 1);
    EXPECT_EQ(rig.Points(), "1:0");
    rig.Frames(30);
    EXPECT_EQ(rig.Points(), "1:0");
}

TEST(TiebreakScoreView, TheBallPassesToTheNextServerInHalfASecond) {
    ScoreRig rig;
    const PlayerCourtSides first = Grid::JDG->ServeSide();
    EXPECT_TRUE(rig.ShowsBallOf(first));
    EXPECT_FALSE(rig.ShowsBallOf(Invert(first)));

    rig.Win(BottomPlayer, 1);
    rig.Frames(22);
    EXPECT_FALSE(rig.ShowsBallOf(first));
    EXPECT_FALSE(rig.ShowsBallOf(Invert(first)));
    rig.Frames(6);
    EXPECT_TRUE(rig.ShowsBallOf(Invert(first)));
}

TEST(TiebreakScoreView, AViewThatWasHiddenCatchesUpAtOnce) {
    ScoreRig rig;
    rig.WinPoint(TopPlayer);
    rig.Frames(5);
    rig.View.Object().SetActive(false);
    rig.SkipToNextServe();
    rig.Win(BottomPlayer, 1);

    rig.View.Object().SetActive(true);

    EXPECT_EQ(rig.Points(), "1:1");
    EXPECT_TRUE(rig.ShowsBallOf(Grid::JDG->ServeSide()));
    EXPECT_FALSE(rig.ShowsBallOf(Invert(Grid::JDG->ServeSide())));
}

TEST(TiebreakScoreView, TheFieldIsYellowForWhoHasAMatchPoint) {
    ScoreRig rig;
    const struct {
        PlayerCourtSides Winner;
        int Points;
        PlayerCourtSides Yellow;
    } course[] = {
        {BottomPlayer, 5, None}, {TopPlayer, 6, TopPlayer}, {BottomPlayer, 1, None}, {BottomPlayer, 1, BottomPlayer}};
    for (const auto& stage : course) {
        rig.Win(stage.Winner, stage.Points);
        EXPECT_EQ(rig.Shows("_topMatchPoint"), IsTop(stage.Yellow)) << rig.Points();
        EXPECT_EQ(rig.Shows("_bottomMatchPoint"), IsBottom(stage.Yellow)) << rig.Points();
    }
}

TEST(TiebreakScoreView, NobodyHasAMatchPointWhereNoScoreEndsTheMatch) {
    ScoreRig rig({.Type = MatchTypes::Tutorial});
    rig.Win(BottomPlayer, 6);
    EXPECT_FALSE(rig.Shows("_bottomMatchPoint"));
}

TEST(TiebreakScoreView, ANameIsNeverReadAsMarkup) {
    ScoreRig rig;
    Grid::SEC->CurrentMatch->OpponentData->Name = "<b>Eve";

    rig.View.Init(*Grid::SEC->CurrentMatch);

    EXPECT_EQ(rig.Node<engine::Text>("_topPlayerNameLabel").Get(), engine::Text::Foreign("<b>Eve"));
    EXPECT_EQ(rig.Node<engine::Text>("_bottomPlayerNameLabel").Get(), Grid::SEC->CurrentMatch->PlayerData->Name);
}
