#include <gtest/gtest.h>

#include "backend/messages/AccountMessages.h"
#include "backend/messages/ClanMessages.h"
#include "backend/messages/CompetitionMessages.h"
#include "backend/messages/FileMessages.h"
#include "backend/messages/InboxMessages.h"
#include "backend/messages/MatchMessages.h"
#include "backend/messages/ProfileMessages.h"
#include "backend/messages/ResponseMessage.h"
#include "backend/messages/RewardMessages.h"
#include "backend/messages/ShopMessages.h"
#include "core/util/CryptographyUtility.h"
#include "data/competition/HighlightRecordInfo.h"

namespace Networking::Messages {
namespace {

/// What follows the envelope's four keys.
std::string Arguments(const RequestMessage& message) {
    engine::Json json = message.SerializeToDictionary();
    for (const char* key : {"ReqID", "Ver", "TS", "Sgn"}) json.Remove(key);
    return json.ToString();
}

TEST(Messages, TheWireFormIsWhatServersExpect) {
    RequestMessage stamped = ResetSkillsRequest();
    stamped.Stamp(3, 1000, "me");
    EXPECT_EQ(stamped.SerializeToDictionary().ToString(),
              R"({"ReqID":3,"Ver":70,"TS":1000,"Sgn":")" + stamped.Signature + "\"}");

    EXPECT_EQ(Arguments(PurchaseRacketRequest{4}), R"({"ItemId":4,"DiscountId":null})");
    EXPECT_EQ(Arguments(SetClubRequest{ClubTypes::England}), R"({"ClubType":"England"})");
    EXPECT_EQ(Arguments(SavePlayedChallengeRequest{TutorialType::SwipeLob}), R"({"ChallengeType":"Lob"})");
    EXPECT_EQ(Arguments(FindClansRequest{.MyELO = 700}).find("MyELO"), std::string::npos);
    EXPECT_TRUE(Arguments(FindClansRequest{.OnlyClubsCanJoin = true, .MyELO = 700}).ends_with(R"("MyELO":700})"));

    const engine::Json files =
        RequestMessage(SetUserDataFilesRequest{.ACData = FileReference{"a", "http://b"}}).SerializeToDictionary();
    EXPECT_EQ(files["Type"], engine::Json("SetUserDataFiles"));
    EXPECT_EQ(files["ACData"].ToString(), R"({"__type":"File","name":"a","url":"http://b"})");
    EXPECT_TRUE(files.Has("RefData") && files["RefData"].IsNull());
    EXPECT_EQ(files.As<SetUserDataFilesRequest>().ACData->Name, "a");
}

TEST(Messages, SignaturesDigestTheAgreedTexts) {
    MatchOutcome tiebreak{.TopPlayer = {.Points = 5}, .BottomPlayer = {.Points = 7}, .Duration = 96.5f};
    const struct {
        RequestMessage message;
        std::string digested, ninth;
    } cases[] = {
        {GetLeagueInfoRequest(), "me1000", ""},
        {WatchAdsRequest{"ad3"}, "ad3me1000", "3"},
        {GetLinkClickRewardRequest{"FB_LR"}, "FB_LRme1000", "R"},
        {ApplyAdsMultiplierRequest{{.SkillPoints = 2, .Coins = 9}}, "92me1000", ""},
        {AcceptOfferWallRewardsRequest{{"t1", "t2"}}, "t1me1000", ""},
        {ReportAchievementRequest{"aces", 4, 1}, "aces41me1000", ""},
        {SavePlayedFixtureRequest({.id = "fx"}, tiebreak), "fx75961000", "x"},
    };
    for (auto c : cases) {
        c.message.Stamp(0, 1000, "me");
        EXPECT_EQ(c.message.Signature, Utilities::CryptographyUtility::Md5(c.digested).substr(0, 8) + c.ninth)
            << c.message.Type();
    }
}

TEST(Messages, AReplyReadsBackAsTheServerWroteIt) {
    ResponseMessage<ResetLeagueResponse> written;
    written.Status = ResponseStatus::Duplicated;
    written.Data.emplace().League = JsonLeague{.ID = "SPRINT", .Players = {{"p", std::make_shared<PlayerData>()}}};

    const engine::Json json = engine::ToJson(written);
    EXPECT_EQ(json["Status"], engine::Json(1000));
    const auto read = json.As<ResponseMessage<ResetLeagueResponse>>();
    EXPECT_EQ(engine::ToJson(read), json);
    EXPECT_TRUE(read.Data->League->Players.at(0).UserData);
    EXPECT_FALSE(read.Data->Currency);
}

}  // namespace
}  // namespace Networking::Messages
