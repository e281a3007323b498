#include "backend/local/FakeRequestTask.h"
#include "backend/local/FakeRequests.h"

#include <gtest/gtest.h>

#include "data/profile/PlayerData.h"
#include "support/GameRig.h"

namespace Networking::Local {
namespace {

TEST(FakeRequests, ClubsCanBeFoundedJoinedAndLeft) {
    GameRig rig;
    PlayerData player;
    player.ID = "me";

    const auto taken = FakeSendCreateClan({"Barbarians"}, player);
    EXPECT_EQ(taken->ErrorCode(), ErrorCode::NoError);
    EXPECT_EQ(taken->Response().Status, ResponseStatus::ClanNameTaken);
    EXPECT_EQ(FakeSendCreateClan({"barbarians"}, player)->Data().Members.at(0).Role, Data::ClanRole::Leader);
    EXPECT_EQ(FakeSendGetRecommendedClans({})->Data().size(), 4u);

    player.Clan.ClanId = "0XA0B0C1";
    FakeSendJoinClan({player.Clan.ClanId}, player);
    EXPECT_EQ(FakeSendGetClanInfo({player.Clan.ClanId})->Data().Members.at(3).PlayerId, "me");
    FakeLeaveClan({}, player);
    EXPECT_EQ(FakeSendGetClanInfo({player.Clan.ClanId})->Data().Members.size(), 3u);
    EXPECT_EQ(FakeSendGetClanInfo({"unknown"})->Outcome(), ErrorCode::ClanNotFound);
}

TEST(FakeRequestTask, MayHaveFailedOrBeenCancelled) {
    const FakeRequestTask<> lost(RequestMessage{}, ErrorCode::TimeOut, "Too slow");
    EXPECT_TRUE(lost.IsFaulted());
    EXPECT_EQ(lost.ErrorMessage(), "Too slow");

    FakeRequestTask<> cancelled(RequestMessage{}, ErrorCode::Canceled, "");
    EXPECT_TRUE(cancelled.IsCanceled());
    EXPECT_FALSE(cancelled.IsFaulted());
    bool isTold = false;
    cancelled.ContinueWith([&](const auto&) { isTold = true; });
    EXPECT_TRUE(isTold);
}

}  // namespace
}  // namespace Networking::Local
