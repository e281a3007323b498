#include <gtest/gtest.h>

#include "backend/account/BackendManager.h"
#include "backend/files/FileZip.h"
#include "backend/files/ParseFileProgress.h"
#include "backend/files/ParseSdkUtility.h"
#include "backend/files/WWWUtility.h"
#include "backend/messages/FileMessages.h"
#include "backend/requests/Backend.h"
#include "support/GameRig.h"
#include "support/ScriptedServer.h"

namespace Networking {
namespace {

struct FileTransfer : testing::Test {
    FileTransfer() {
        Server.On("/parse/files/", 201, R"({"name":"6b_f.bin","url":"http://host/6b_f.bin"})");
        BackendManager::SetServer(0);
    }

    void Wait(double seconds) { Rig.Frames(static_cast<int>(seconds * 10), 0.1); }

    GameRig Rig;
    ScriptedServer Server;
    const engine::Bytes Content = engine::Bytes(5000, 7);
};

TEST_F(FileTransfer, AFileIsCompressedNamedAndUploaded) {
    engine::EventLog completions{FileManager::UploadCompleted};
    const auto save =
        ParseSdkUtility::SaveFileAsync("ac+pri/märy!", Content, 2, 60'000, engine::DateTime(2019, 3, 7, 14, 5, 9));
    EXPECT_FALSE(FileManager::IsDone());
    Wait(1);

    ASSERT_TRUE(save->HasSucceeded());
    EXPECT_EQ(save->Result()->OriginalFileName, "UTC_2019-03-07_14-05-09_ac primry!_0_kb");
    EXPECT_EQ(save->Result()->Url(), "http://host/6b_f.bin");
    EXPECT_EQ(FileZip::Decompress(Server.Asked("/parse/files/").at(0).Body), Content);
    EXPECT_TRUE(FileManager::IsDone());
    EXPECT_EQ(completions.Count(), 1);
}

TEST_F(FileTransfer, AnUploadLeavesTheRegistryHoweverItEnds) {
    Server.LoseAnswers("/parse/files/");
    const auto lost = ParseSdkUtility::SaveFileAsync("lost", Content, 2, 60'000);
    const auto cancelled = ParseSdkUtility::SaveFileAsync("cancelled", Content, 2, 60'000);
    Wait(1);
    EXPECT_TRUE(cancelled->Cancel());
    Wait(118);
    EXPECT_FALSE(lost->IsCompleted());
    Wait(2);

    EXPECT_EQ(lost->ErrorCode(), ErrorCode::TimeOut);
    EXPECT_TRUE(cancelled->IsCanceled());
    EXPECT_EQ(Server.Asked("/parse/files/").size(), 3u);
    EXPECT_TRUE(FileManager::IsDone());
}

TEST_F(FileTransfer, TheOverallProgressGoesBySize) {
    const auto upload = [](const char* hash, std::int32_t size, float fraction) {
        ParseFileProgress progress(
            std::make_shared<MyParseFile>(MyParseFile{.hashCode = hash, .CompressedSize = size}));
        progress.Start();
        progress.Report(fraction);
    };
    EXPECT_EQ(FileManager::Progress(), 1);
    upload("small", 1000, 0.5f);
    upload("large", 3000, 0.1f);
    EXPECT_FLOAT_EQ(FileManager::Progress(), 0.2f);

    FileManager::END("unknown");
    EXPECT_EQ(Rig.TakeBugReports().size(), 1u);
}

TEST_F(FileTransfer, ADownloadTellsWhyItFailed) {
    Server.On("/here", 200, "bytes");
    Server.On("/gone", 404, "File not found.");
    Server.On("/cut", engine::HttpAnswer::NoConnection, "");
    Server.LoseAnswers("/slow");
    const auto download = [&](const char* path) { return ParseSdkUtility::DownloadDataAsync(Server.Origin + path); };
    const auto here = download("/here"), gone = download("/gone"), cut = download("/cut"), slow = download("/slow");
    const auto local = ParseSdkUtility::DownloadDataAsync("file:///etc/passwd");

    Wait(16);
    EXPECT_EQ(engine::AsText(here->Result()), "bytes");
    EXPECT_EQ(gone->ErrorCode(), ErrorCode::UnknownError);
    EXPECT_EQ(cut->ErrorCode(), ErrorCode::ConnectionFailed);
    EXPECT_EQ(local->ErrorCode(), ErrorCode::ConnectionFailed);
    EXPECT_TRUE(Backend::BadConnectionStatus);
    Wait(15);
    EXPECT_EQ(slow->ErrorCode(), ErrorCode::TimeOut);
    EXPECT_FALSE(Backend::BadConnectionStatus);
}

TEST(WWWUtility, TheStatusStandsSecondInItsLine) {
    const std::pair<const char*, std::int32_t> lines[] = {
        {"HTTP/1.1 404 Not Found", 404}, {"HTTP/2 200", 200}, {"HTTP/1.1", -1}, {"HTTP/1.1 soon", -1}};
    for (const auto& [line, status] : lines)
        EXPECT_EQ(WWWUtility::GetHttpStatusCode({.Headers = {{"STATUS", line}}}), status) << line;
    EXPECT_EQ(WWWUtility::GetHttpStatusCode(engine::HttpAnswer::Unreachable("No network")), -1);
}

TEST(SetUserDataFilesRequest, NeedsAllThreeFilesUploaded) {
    using Messages::SetUserDataFilesRequest;
    const FileReference file{"a.bin", "http://host/a.bin"};
    EXPECT_EQ(SetUserDataFilesRequest::For("me", file, file, file).PlayerId, "me");
    try {
        SetUserDataFilesRequest::For("me", file, /*refData*/ {}, /*aclsData*/ {});
        ADD_FAILURE();
    } catch (const engine::ArgumentException& refusal) {
        EXPECT_EQ(refusal.Parameter, "refData");
    }
}

}  // namespace
}  // namespace Networking
