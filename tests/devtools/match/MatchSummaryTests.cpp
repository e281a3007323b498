#include <gmock/gmock.h>

#include "devtools/match/MatchSummary.h"

namespace {

using testing::ContainsRegex;

TEST(MatchSummary, CountsEndingsAndRallyLengthsOverAllMatches) {
    MatchSummary summary;
    summary.Add({.Points = {{PointEnding::Ace, 1}, {PointEnding::Out, 6}, {PointEnding::Out, 7}}});
    summary.Add({.Points = {{PointEnding::Winner, 10}}});

    const std::string text = summary.DescribePlay();
    for (const char* line : {"Out +2 +50.0 %", "Net +0 ", "6.0 on average, 10 at most", "4 to 6 +1 ", "7 to 10 +2 "}) {
        EXPECT_THAT(text, ContainsRegex(line));
    }
    EXPECT_FALSE(summary.HasFaults());
}

TEST(MatchSummary, AFaultNamesTheFirstSeedThatShowsIt) {
    MatchSummary summary;
    summary.AddFault("Lost\nin step 5", /*seed*/ 3);
    summary.AddFault("Lost\nin step 9", /*seed*/ 8);
    summary.Add({.Seed = 9, .Slides = 1});

    EXPECT_THAT(summary.DescribeFaults(), ContainsRegex("2 x, first with seed 3: Lost\n"));
    EXPECT_THAT(summary.DescribeFaults(), ContainsRegex("seed 9: A character moved"));
}

}  // namespace
