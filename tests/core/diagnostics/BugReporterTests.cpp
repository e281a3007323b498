/*
 * Follows a failure from an assertion or a direct call through the reporter to the text of the bug
 * report that goes out. Reports can be held back, delayed in game time, or sent with a recording
 * that is serialized, handed to an uploader and linked in the text. The uploader is a function
 * passed to the reporter, so the tests replace it with one that returns a made-up link or fails.
 * Expected reports are collected with TakeBugReports, since a GameRig fails a test that leaves one
 * behind.
 */
#include <gmock/gmock.h>

#include "core/diagnostics/BugReporter.h"
#include "core/diagnostics/BuildVersion.h"
#include "core/runtime/AutobugAssertation.h"
#include "core/session/Grid.h"
#include "core/util/RecordBinaryWriter.h"
#include "engine/base/Format.h"
#include "engine/storage/Secrets.h"
#include "support/GameRig.h"

using engine::Task;
using testing::AllOf;
using testing::ElementsAre;
using testing::HasSubstr;

namespace {

// The smallest possible recording: its single bool takes one byte, which shows up as the size in
// the link below.
struct Recording : IRecordPartSerializable {
    void Serialize(RecordBinaryWriter& writer) const override { writer.Write(true); }
    void Deserialize(RecordBinaryReader&) override {}
};

TEST(AutobugAssertation, ReportsAndThenThrows) {
    GameRig rig;
    AutobugAssertation::IsFalse(false, "fine");
    AutobugAssertation::IsNotNull(&rig, "fine");

    const engine::Ref<engine::SceneObject> ball = &rig.Create("Ball");
    // A Ref to a destroyed object counts as null, although the Ref itself was never cleared.
    Destroy(*ball.Get());
    EXPECT_THAT([&] { AutobugAssertation::IsNotNull(ball, "x"); },
                testing::ThrowsMessage<AssertationException>(testing::StrEq("Assertation failed. x")));

    const std::string expected =
        engine::Format("Subject:{0} x\nDescription:Assertation failed.\nx\nStack trace:\n  at ", BuildVersion::ID());
    // Exactly one report is expected, so the two assertions that held above sent nothing.
    EXPECT_THAT(rig.TakeBugReports(), ElementsAre(AllOf(HasSubstr("<c>Task</c>"), HasSubstr(expected))));
}

TEST(BugReporter, AFailureThatTheUserHasSeenIsNotReported) {
    GameRig rig;
    Grid::BugReporter->SendAutoReport(Networking::ErrorCode::ManualError, "seen");
    Grid::BugReporter->SendAutoReport(Networking::ErrorCode::UserDataNotFound, "unseen");
    EXPECT_THAT(rig.TakeBugReports(), ElementsAre(HasSubstr("unseen")));
}

TEST(BugReporter, APasswordStaysOutOfAReport) {
    GameRig rig;
    // The password contains markup characters. Looking only for "secret" catches it both in its
    // plain and in its escaped form.
    engine::Secrets::Set("pass", "a<secret>");
    Grid::BugReporter->SendAutoReport("login with a<secret> failed");
    EXPECT_THAT(rig.TakeBugReports(), ElementsAre(testing::Not(HasSubstr("secret"))));
}

TEST(BugReporter, ADelayedReportWaitsInGameTime) {
    GameRig rig;
    Grid::BugReporter->SendAutoReport("subject", "description", 0.5f);
    {
        // The pause spans far more frames than the delay needs, yet none of them count towards the
        // 0.5 seconds. The 30 frames after it are enough.
        const auto pause = engine::Time().Pause("test");
        rig.Frames(100);
    }
    EXPECT_TRUE(rig.TakeBugReports().empty());
    rig.Frames(30);
    EXPECT_EQ(rig.TakeBugReports().size(), 1u);
}

TEST(BugReporter, ARecordingIsUploadedUnderASafeNameAndLinked) {
    GameRig rig;
    engine::DateTime::SetUtcNow(engine::DateTime(2025, 3, 4, 5, 6, 7).ToUtc());
    // The fake uploader puts the name and the size into the link, so both can be checked in the
    // report.
    BugReporter reporter([](const std::string& name, engine::Bytes content) {
        return Task<std::string>::FromResult(engine::Format("box://{0}?{1}", name, content.size()));
    });

    // The file name takes the time and the first 40 characters of the subject, up to "in", without
    // the spaces, the slash and the colon: "40:30" becomes "4030".
    reporter.SendReport(std::make_shared<Recording>(), "The ball/went through the net @ 40:30 in the last game", "",
                        BugCategory::ManualBugs);
    rig.Settle();

    EXPECT_THAT(
        rig.TakeBugReports(),
        ElementsAre(
            AllOf(HasSubstr("<c>ManualTask</c>"),
                  HasSubstr("recording: box://autobugreport_2025-03-04_05-06-07_Theballwentthroughthenet@4030in?1<"))));
    EXPECT_THAT(rig.Telemetry("<t>fileReplay</t>"), ElementsAre(HasSubstr("<c>start</c>"), HasSubstr("<c>end</c>")));
}

TEST(BugReporter, ARecordingIsWrittenBeforeTheNextMatchTakesItsPartsBack) {
    struct PooledRecording : Recording {
        // Writes the flag as it is at the moment of serializing, which reveals when that happened.
        void Serialize(RecordBinaryWriter& writer) const override { writer.Write(IsTakenBack); }
        bool IsTakenBack = false;
    };
    GameRig rig;
    engine::Bytes sent;
    const auto recording = std::make_shared<PooledRecording>();
    // The reporter is a temporary that is gone after this statement, so work still pending in
    // Settle must not need it.
    BugReporter([&](const std::string&, engine::Bytes content) {
        sent = std::move(content);
        return Task<std::string>::FromResult("box://");
    }).SendReport(recording, "subject", "", BugCategory::Bugs);
    // The flag changes after SendReport returns and before anything else runs. A byte of 0
    // therefore proves that the recording was serialized inside the call; done later, it would
    // give 1.
    recording->IsTakenBack = true;
    rig.Settle();

    EXPECT_EQ(sent, engine::Bytes{0});
    // Collects the report, which would otherwise fail the test.
    rig.TakeBugReports();
}

TEST(BugReporter, AFailedUploadStillSendsTheReport) {
    // An upload can fail in two ways: through the task it returns, or by throwing before there is
    // any task. Both must end in a report with an empty link.
    const BugReporter::Uploader failures[] = {
        [](auto&&...) { return Task<std::string>::FromFailure({.Message = "offline"}); },
        [](auto&&...) -> Task<std::string> { throw engine::Exception("no backend"); }};
    for (const auto& upload : failures) {
        GameRig rig;
        BugReporter(upload).SendReport(std::make_shared<Recording>(), "subject", "", BugCategory::Bugs);
        rig.Settle();
        EXPECT_THAT(rig.TakeBugReports(), ElementsAre(HasSubstr("Link to the recording: </v>")));
    }
}

}  // namespace
