/*
 * Checks which events leave the game as telemetry datagrams, in what XML form, and which errors
 * also become bug reports. Tests with GameRig look at the telemetry of a prepared game, while
 * those with engine::TestRig start the logging themselves and see the raw datagrams from the first
 * one on. Clock, socket and session are static state, so the order of initialising, resetting and
 * sending decides the result.
 */
#include <gmock/gmock.h>
#include <gtest/gtest-spi.h>

#include "core/diagnostics/BackendLog.h"
#include "core/diagnostics/Diagnostics.h"
#include "core/diagnostics/Log.h"
#include "engine/base/Statics.h"
#include "support/GameRig.h"

using engine::DateTime;
using testing::AllOf;
using testing::ElementsAre;
using testing::HasSubstr;

namespace {

TEST(BackendLog, AShortRecordHasExactlyThisForm) {
    GameRig rig;
    // The clock is fixed because the whole record is compared, time included.
    DateTime::SetUtcNow(DateTime(2025, 3, 4, 5, 6, 7));
    BackendLog::SendMod(LogEvent::init, "a<b", "c", 1.5f);

    // Comparing the full text pins the order of the fields too. Markup in the text is escaped, the
    // number 1.5 lands in dur, and a missing user id is written as none.
    EXPECT_THAT(rig.Telemetry(),
                ElementsAre("<e><ver>2</ver><t>init</t><c>a&lt;b</c><ct>2025-03-04T05:06:07.0000000Z</ct><sid></sid>"
                            "<uid>none</uid><v>c</v><loc>FR</loc><minFPS></minFPS><maxFPS></maxFPS><avgFPS></avgFPS>"
                            "<lowFPS></lowFPS><dur>1.5</dur><env><mt></mt><ct></ct><pht></pht><gop>0</gop><tsc></tsc>"
                            "<msi></msi><p0c>none</p0c><p1c>none</p1c></env></e>"));
}

TEST(BackendLog, ARecordOfAMatchCarriesItsEnvironment) {
    GameRig rig;
    engine::Time().SetBase(1.3f);
    BackendLog::SendFromServer(LogEvent::serverMatch, "end", "", 0, "u1");

    EXPECT_THAT(rig.Telemetry(),
                ElementsAre(AllOf(HasSubstr("<uid>u1</uid>"), HasSubstr("<tsc>1.3</tsc>"), HasSubstr("<ACData>"))));
}

TEST(BackendLog, EventsWaitForTheFirstSocketButAnErrorOpensIt) {
    engine::TestRig rig;
    StartDiagnostics();
    // This event is not among the three datagrams expected at the end: without a socket it is
    // dropped, not queued.
    BackendLog::Send(LogEvent::ui, "early");
    EXPECT_TRUE(rig.Datagrams().empty());

    // The error opens the socket by itself, and both its bug report and its exception record go
    // out before "late".
    engine::Log::Error("broken");
    BackendLog::ResetUpd();
    BackendLog::Send(LogEvent::ui, "late");
    EXPECT_THAT(rig.Datagrams(),
                ElementsAre(HasSubstr("FileBug"), HasSubstr("<t>engineException</t><c>broken</c>"), HasSubstr("late")));
}

TEST(BackendLog, AServerOutOfReachLeavesTheSocketAsItWas) {
    GameRig rig;
    // Names under .invalid never resolve, so the change of server fails. The old socket stays open
    // and still carries "sent".
    BackendLog::InitCustomLogger("statistics.invalid", 1);
    BackendLog::Send(LogEvent::ui, "sent");
    // After the reset there is no socket to fall back on: a second failure is logged, and "lost"
    // is refused with one message.
    BackendLog::ResetUpd();
    BackendLog::Send(LogEvent::ui, "lost");

    EXPECT_THAT(rig.Telemetry(), ElementsAre(HasSubstr("sent")));
    EXPECT_EQ(rig.CountLogged("BackendLog: failed to init log"), 2);
    EXPECT_EQ(rig.CountLogged("BackendLog: socket is not initialized"), 1);
}

TEST(BackendLog, TheDeviceIdOutlastsARestartAndTheSessionIdDoesNot) {
    engine::TestRig rig;
    BackendLog::Init();
    const std::string device = BackendLog::GetDeviceUniqueIdentifier(), session = BackendLog::SessionID();
    EXPECT_THAT(rig.Datagrams(), ElementsAre(AllOf(HasSubstr("<c>OpenApp</c>"), HasSubstr("<di>" + device + "</di>"))));
    EXPECT_THAT(session, testing::MatchesRegex("[A-Z]{25}"));
    // "0" means that no earlier session is known.
    EXPECT_EQ(BackendLog::SessionID_Old(), "0");

    // Clearing the statics stands for a restart. Only what was stored survives, so the device id
    // is the same and the former session id turns up as the old one.
    engine::ResetStatics();
    BackendLog::Init();
    EXPECT_EQ(BackendLog::GetDeviceUniqueIdentifier(), device);
    EXPECT_NE(BackendLog::SessionID(), session);
    EXPECT_EQ(BackendLog::SessionID_Old(), session);
}

TEST(BackendLog, AComponentThatThrowsInEveryFrameIsReportedOnce) {
    struct Thrower : engine::Component {
        void OnFrame() override { throw engine::Exception("again"); }
    };
    struct Neighbour : engine::Component {
        void OnFrame() override { ++Calls; }
        int Calls = 0;
    };
    GameRig rig;
    engine::SceneObject& object = rig.Create("Thrower");
    // One neighbour stands on either side of the thrower, to show that an exception skips neither
    // the components before it nor those behind it.
    const Neighbour& before = object.Add<Neighbour>();
    object.Add<Thrower>();
    const Neighbour& behind = object.Add<Neighbour>();
    // The hundred expected error messages are kept out of the test's output.
    testing::internal::CaptureStderr();
    rig.Frames(100);
    testing::internal::GetCapturedStderr();

    EXPECT_EQ(before.Calls, 100);
    EXPECT_EQ(behind.Calls, 100);
    // The log keeps all 100 repeats, while the bug report and the telemetry record are sent once
    // for the same failure.
    EXPECT_EQ(rig.CountLogged("again"), 100);
    EXPECT_EQ(rig.TakeBugReports().size(), 1u);
    EXPECT_EQ(rig.Telemetry("<t>engineException</t>").size(), 1u);
}

TEST(BackendLog, WarningsAndKnownHarmlessErrorsAreNotReported) {
    GameRig rig;
    engine::Log::Warning("careful");
    // An ordinary error would send an exception record, as "broken" does above; these two texts
    // have to be recognised and held back.
    engine::Log::Error("Stale touch detected!");
    engine::Log::Error("Purchase failed: NotPurchased");
    EXPECT_TRUE(rig.Telemetry().empty());
}

TEST(GameRig, AnUnexpectedBugReportFailsTheTest) {
    EXPECT_NONFATAL_FAILURE(
        {
            GameRig rig;
            engine::Log::Error("surprise");
        },
        "surprise");
}

TEST(GameLog, ACategorizedMessageIsEscapedOnlyForTelemetry) {
    GameRig rig;
    Log::Write(LogCategory::Tutorial, "step {0}", "a&b");
    // With no arguments the text is not run through the formatter, so the doubled braces and {0}
    // stay as written.
    Log::Write(LogCategory::UI, "{{braces}} {0}");

    EXPECT_EQ(rig.CountLogged("Tutorial: step a&b"), 1);
    EXPECT_EQ(rig.CountLogged("UI: {{braces}} {0}"), 1);
    EXPECT_THAT(rig.Telemetry("<t>logging</t><c>Tutorial</c>"), ElementsAre(HasSubstr("<v>step a&amp;b</v>")));
}

}  // namespace
