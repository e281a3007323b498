#include <gtest/gtest.h>

#include "core/util/IRecordPartSerializableExtentions.h"
#include "match/referee/statistics/MatchStatisticsData.h"

namespace {

using namespace IRecordPartSerializableExtentions;

MatchStatisticsData Tiebreak(std::int32_t bottom, std::int32_t top) {
    return {{.TopPlayer = {.Points = top}, .BottomPlayer = {.Points = bottom}}};
}

MatchStatisticsData ThreeSets(std::vector<std::int32_t> bottom, std::vector<std::int32_t> top) {
    return {{.SetsCount = 3, .GamesCount = 6, .TopPlayer = {.Games = top}, .BottomPlayer = {.Games = bottom}}};
}

TEST(MatchStatisticsData, OnlyAMatchThatWasPlayedOutIsWonByTheBottomSide) {
    MatchStatisticsData left = Tiebreak(7, 0);
    left.IsCanceled = true;

    EXPECT_EQ(Tiebreak(7, 5).WinSide(), PlayerCourtSides::BottomPlayer);
    EXPECT_EQ(ThreeSets({6, 3, 6}, {4, 6, 2}).WinSide(), PlayerCourtSides::BottomPlayer);
    for (const MatchStatisticsData& lost : {Tiebreak(7, 6), Tiebreak(6, 4), left, ThreeSets({6, 3}, {4, 6}),
                                            ThreeSets({6, 3}, {4, 2}), ThreeSets({6}, {0}), ThreeSets({6, 6}, {})}) {
        EXPECT_EQ(lost.WinSide(), PlayerCourtSides::TopPlayer);
    }
}

TEST(MatchStatisticsData, ItsBytesReadBack) {
    const engine::Bytes tiebreak = GetAsBytes(Tiebreak(7, 5));
    const engine::Bytes sets = GetAsBytes(ThreeSets({6, 3, 6}, {4, 6, 2}));
    EXPECT_EQ(tiebreak.size(), 72u);
    EXPECT_EQ(sets.size(), 104u);
    EXPECT_EQ(engine::Bytes(sets.begin(), sets.begin() + 10), (engine::Bytes{1, 3, 0, 0, 0, 1, 6, 0, 0, 0}));
    EXPECT_EQ(tiebreak[24], 5) << "the top side comes first";

    MatchStatisticsData read;
    GetFromBytes(read, sets);
    EXPECT_EQ(read.BottomPlayer.Games, (std::vector{6, 3, 6}));
    GetFromBytes(read, tiebreak);
    EXPECT_FALSE(read.SetsCount);
    EXPECT_EQ(GetAsBytes(read), tiebreak);
}

TEST(MatchStatisticsData, ACountOfSetsThatTheDataCannotHoldIsRefused) {
    constexpr std::size_t HighByteOfTopSidesCount = 35;
    for (const std::uint8_t highByte : {0x7f, 0xff}) {
        engine::Bytes bytes = GetAsBytes(Tiebreak(7, 5));
        bytes[HighByteOfTopSidesCount] = highByte;
        MatchStatisticsData read;
        EXPECT_THROW(GetFromBytes(read, bytes), engine::BadData);
    }
}

}  // namespace
