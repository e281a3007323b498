#include <gtest/gtest.h>

#include "backend/account/AccountTasks.h"
#include "backend/account/BackendManager.h"
#include "backend/account/DownloadConfigFile.h"
#include "backend/account/GetUserData.h"
#include "backend/parse/ParseClient.h"
#include "core/session/StartScene.h"
#include "core/util/CryptographyUtility.h"
#include "engine/base/Format.h"
#include "engine/base/Utf8.h"
#include "engine/platform/Device.h"
#include "engine/storage/Prefs.h"
#include "recording/recorder/GameRecorder.h"
#include "support/GameRig.h"
#include "support/ScriptedServer.h"

namespace Networking {
namespace {

constexpr const char* PrimaryConfig = "/game_conf_prod_70/";
constexpr const char* SecondaryConfig = "/game-conf/game_conf_prod_70.txt";

struct Account : testing::Test {
    Account() {
        LoadStartScene();
        BackendManager::SetServer(0);
    }

    template <class Task, class... Args> std::shared_ptr<Task> Ended(Args... args) {
        const auto task = StartTask<Task>(args...);
        for (int i = 0; i < 200 && !task->IsCompleted(); ++i) Rig.Tick(0.5);
        EXPECT_TRUE(task->IsCompleted());
        return task;
    }
    auto Configure() { return Ended<Tasks::DownloadConfigFile>(BackendManager::GetServerInfo(0)); }

    /// `profile` holds the members of the profile, as JSON.
    auto Fetch(std::string_view profile, std::int64_t serverTime = 1) {
        Server.OnFunction("GetUserData", engine::Format(R"({{"ST":{0},"Data":{{"UserData":{{"ID":"me",{1}}}}}}})",
                                                        serverTime, profile));
        return Ended<Tasks::GetUserData>();
    }

    GameRig Rig;
    ScriptedServer Server;
};

TEST_F(Account, TheConfigurationSpreadsInstallationsOverItsEndpoints) {
    Server.On(PrimaryConfig, 200, "{}");
    Server.On(SecondaryConfig, 200,
              R"({"Parse":["http://a/parse/","http://b/parse/"],"Stats":[{"Addr":"127.0.0.1"}],"RecMode":"GoodOnly",
                  "Stopped":{"TillTS":1},"RecProxyMode":1,"RecProxyList":["https://proxy/x"]})");
    EXPECT_TRUE(Configure()->HasSucceeded());

    const bool isOdd = Utilities::CryptographyUtility::GetHashCode(engine::Device::InstallationId()) % 2 != 0;
    EXPECT_EQ(BackendManager::GetServerCode(), isOdd ? "C1" : "C0");
    EXPECT_EQ(BackendManager::GetServerInfo(0)->ServerURL, isOdd ? "http://b/parse/" : "http://a/parse/");
    EXPECT_EQ(GameRecorder::RecordMode, Data::RecordMode::GoodOnly);
    EXPECT_EQ(BackendManager::ProxyRecordingUrl("http://a/files/file.bin"), "https://proxy/x/file.bin");
}

TEST_F(Account, WithoutAConfigurationTheBuiltInOneCounts) {
    Server.LoseAnswers(PrimaryConfig);
    Server.On(SecondaryConfig, 503, "");
    const auto download = Configure();
    EXPECT_EQ(download->ErrorCode(), ErrorCode::InternalServerError);
    EXPECT_TRUE(download->Result());
    EXPECT_EQ(BackendManager::GetServerCode(), "D");
    EXPECT_EQ(GameRecorder::RecordMode, Data::RecordMode::All);
}

TEST_F(Account, AStopNoticeAppliesNothing) {
    Server.On(PrimaryConfig, 200, R"({"Parse":["http://a/"],"Stats":[{}],"Stopped":{"TillTS":9223372036854775807}})");
    EXPECT_EQ(Configure()->ErrorCode(), ErrorCode::ServerStopped);
    EXPECT_EQ(BackendManager::GetServerInfo(0)->ServerURL, Server.Origin + "/parse/");
    EXPECT_TRUE(Server.Asked(SecondaryConfig).empty());
}

TEST_F(Account, PlainHttpIsTrustedOnlyFromTheChosenOrigin) {
    BackendManager::UseOrigin("http://127.0.0.1:9/");
    ServerInfo& server = *BackendManager::GetServerInfo(0);
    EXPECT_EQ(server.ConfigURL(), "http://127.0.0.1:9/game_conf_prod_70/");

    server.ConfigUrlFormat = server.SecondaryConfigUrlFormat = Server.Origin + PrimaryConfig;
    EXPECT_EQ(Configure()->ErrorCode(), ErrorCode::InvalidUrl);
    EXPECT_EQ(server.ServerURL, "http://127.0.0.1:9/parse/");
}

TEST_F(Account, AServerThatWasAskedOverHttpsIsNeverAskedWithoutIt) {
    BackendManager::UseOrigin("https://tennis.example/parse/");
    EXPECT_EQ(BackendManager::ProdOrigin(), "https://tennis.example");
    const auto answer = [](std::string_view url) {
        return engine::Format(R"({{"Parse":["{0}"],"Stats":[{{"Addr":"127.0.0.1"}}]}})", url);
    };
    ScriptedServer joined;
    const ServerInfo& server = *BackendManager::GetServerInfo(0);
    for (const char* url :
         {"http://Tennis.example/parse/", "http://127.0.0.1:1337/parse/", "https://tennis.example/parse/"}) {
        joined.On(PrimaryConfig, 200, answer(url));
        Configure();
        EXPECT_EQ(engine::Utf8::ToLower(server.ServerURL), "https://tennis.example/parse/") << url;
    }
    EXPECT_EQ(BackendManager::ProxyRecordingUrl("http://tennis.example/files/a"), "https://tennis.example/files/a");
    EXPECT_EQ(BackendManager::ProxyRecordingUrl("http://other.example/files/a"), "http://other.example/files/a");
}

TEST_F(Account, ASessionIsGoodUntilTheServerRejectsIt) {
    const auto check = [&](const char* login) {
        ParseUser::SetCurrent(ParseUser{"id", "anna", "r:token"});
        return Ended<CheckSessionTask>(Session::ProfileInfo{.Login = login})->Result();
    };
    EXPECT_TRUE(check("anna"));
    EXPECT_FALSE(check("ben"));
    EXPECT_FALSE(ParseUser::Current());

    Server.On("/parse/functions/Ping", 400, R"({"code":209})");
    EXPECT_FALSE(check("anna"));
    Server.LoseAnswers("/parse/functions/Ping");
    EXPECT_TRUE(check("anna"));
}

TEST_F(Account, AnOldTutorialStateIsMergedOnlyAfterAnUpdateFromAnOldVersion) {
    const auto hintsAfter = [&](int version) {
        const auto fetch = Fetch(engine::Format(R"("Messages":[{{"Type":"Update","OldVersion":{0}}}])", version));
        EXPECT_TRUE(fetch->HasSucceeded());
        return fetch->Result().UserData->Hints;
    };
    engine::Prefs::SetString("tutorial.me", R"({"MatchesCountToRate":77})");
    EXPECT_EQ(hintsAfter(45).MatchesCountToRate, 77);
    EXPECT_EQ(hintsAfter(46).MatchesCountToRate, 0);

    engine::Prefs::SetString("tutorial.me", "{damaged");
    EXPECT_EQ(hintsAfter(45).MatchesCountToRate, 0);
    EXPECT_EQ(Rig.TakeBugReports().size(), 1u);
}

TEST_F(Account, AnElitePackStaysOnOfferForADayAndUnknownOffersGo) {
    constexpr std::int64_t hour = 3'600'000, now = 1'700'000'000'000;
    const struct {
        int shown, hoursAgo;
        const char* product;
    } cases[] = {{2, 23, "specialelitepack1"}, {3, 23, "specialelitepack2"}, {2, 25, nullptr}, {5, 1, nullptr}};
    for (const auto& c : cases) {
        const Data::HintsData hints{.ElitePackShowCount = c.shown, .LastElitePackShowTime = now - c.hoursAgo * hour};
        const auto fetch =
            Fetch(engine::Format(R"("Offers":[{{"ProductId":"gone"}}],"Hints":{0})", engine::ToJson(hints)), now);
        const auto& offers = fetch->Result().UserData->SpecialOffers;
        ASSERT_EQ(offers.size(), c.product ? 1u : 0u);
        if (!c.product) continue;
        EXPECT_EQ(offers[0].ProductId, c.product);
        EXPECT_EQ(offers[0].ExpirationTimestamp, now + hour);
    }
}

TEST_F(Account, AReplyWithoutAProfileIsReported) {
    Server.OnFunction("GetUserData", R"({"Data":{}})");
    EXPECT_EQ(Ended<Tasks::GetUserData>()->ErrorCode(), ErrorCode::InvalidResponseFormat);
    EXPECT_FALSE(Rig.TakeBugReports().empty());
}

}  // namespace
}  // namespace Networking
