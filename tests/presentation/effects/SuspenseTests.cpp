#include "presentation/effects/Suspense.h"

#include <gtest/gtest.h>

#include "core/types/GameplayExtentions.h"
#include "match/referee/Judge.h"
#include "support/TestMatch.h"

using enum PlayerCourtSides;

TEST(Suspense, AMatchPointIsFeltUntilItIsOverWhoeverHasIt) {
    for (const PlayerCourtSides leader : {BottomPlayer, TopPlayer}) {
        TestMatch match;
        match.Create("Suspense").Add<Suspense>();
        engine::EventLog beats{Suspense::Heartbeat_E};
        for (int points = 1; points <= 5; ++points) {
            match.WinPoint(leader);
            match.SkipToNextServe();
        }
        EXPECT_EQ(Suspense::OfPoint(), 0);

        match.WinPoint(leader);
        match.SkipToNextServe();
        match.Frames(2);
        EXPECT_EQ(Suspense::OfPoint(), 1);
        EXPECT_GT(Suspense::Beat(), 0);
        match.Frames(50);
        const int heard = beats.Count();
        EXPECT_GE(heard, 2);

        match.WinPoint(None);
        EXPECT_GT(Suspense::Beat(), 0) << "the second serve is to come";
        match.SkipToNextServe();
        match.WinPoint(Invert(leader));
        EXPECT_EQ(Suspense::Beat(), 0);
        EXPECT_EQ(Suspense::OfPoint(), 1) << "for those who applaud";
        match.SkipToNextServe();
        EXPECT_EQ(Suspense::OfPoint(), 1);
    }
}

TEST(Suspense, AGamePointHasLessOfItAndATrainingNone) {
    const struct {
        TestMatchSettings Match;
        float Expected;
    } cases[] = {{{.IsTiebreakOnly = false}, Suspense::OfGamePoint}, {{.Type = MatchTypes::Training}, 0}};
    for (const auto& c : cases) {
        TestMatch match(c.Match);
        match.Create("Suspense").Add<Suspense>();
        for (int points = c.Match.IsTiebreakOnly ? 6 : 3; points > 0; --points) {
            match.WinPoint(BottomPlayer);
            match.SkipToNextServe();
        }
        EXPECT_EQ(Suspense::OfPoint(), c.Expected);
    }
}
