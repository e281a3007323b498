#include "match/character/model/MatchMood.h"

#include <gtest/gtest.h>

#include <set>
#include <string>

#include "data/competition/MatchOutcome.h"

namespace {

/// Of twenty people, after a match that ended so many points to so many.
std::set<const MatchMood*> MoodsAfter(int own, int others) {
    MatchOutcome match;
    match.BottomPlayer.Points = own;
    match.TopPlayer.Points = others;
    std::set<const MatchMood*> moods;
    for (int person = 0; person < 20; ++person) {
        moods.insert(&MatchMood::After(match, own > others, "person " + std::to_string(person)));
    }
    return moods;
}

}  // namespace

TEST(MatchMood, AClearScoreIsClearToEverybodyAndAFairOneIsAMatterOfTemper) {
    using Moods = std::set<const MatchMood*>;
    EXPECT_EQ(MoodsAfter(1, 7), Moods{&MatchMood::Crushed});
    EXPECT_EQ(MoodsAfter(12, 14), Moods{&MatchMood::Rueful});
    EXPECT_EQ(MoodsAfter(7, 1), Moods{&MatchMood::Beaming});
    EXPECT_EQ(MoodsAfter(14, 12), Moods{&MatchMood::Relieved});
    EXPECT_EQ(MoodsAfter(4, 7), (Moods{&MatchMood::Annoyed, &MatchMood::Rueful}));
}

TEST(MatchMood, SetsAreJudgedByTheirGames) {
    MatchOutcome match;
    match.FullGame = true;
    match.BottomPlayer = {.Points = 40, .Games = {1, 0}};
    match.TopPlayer = {.Points = 48, .Games = {6, 6}};
    EXPECT_EQ(&MatchMood::After(match, /*hasWon*/ false, "somebody"), &MatchMood::Crushed);
}
