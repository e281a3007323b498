#include "ui/screens/board/BoardPages.h"

#include <gtest/gtest.h>

TEST(MatchBoardPage, CallsThePointsOfAGame) {
    const struct {
        int bottom, top;
        const char *left, *right;
    } cases[] = {{0, 1, "0", "15"}, {3, 2, "40", "30"}, {3, 3, "D", "D"},
                 {4, 3, "Ad", ""},  {5, 5, "D", "D"},   {5, 6, "", "Ad"}};
    for (const auto& c : cases) {
        SCOPED_TRACE(testing::Message() << c.bottom << ":" << c.top);
        EXPECT_EQ(MatchBoardPage::GetScoreText(c.bottom, c.top), c.left);
        EXPECT_EQ(MatchBoardPage::GetScoreText(c.top, c.bottom), c.right);
    }
}
