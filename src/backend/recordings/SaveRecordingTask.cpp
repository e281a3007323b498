/*
 * Turns a finished match's recording into a file, uploads it, and then sends a message that links
 * it to the fixture. Start() filters and serializes at once; UploadAndBind() does the waiting part
 * and calls NoteReplayInProfile() and Bind() in turn. Compose() must have run before these, since
 * it creates the _file and _progress that they share. The outcome of the last step reached becomes
 * the status of the task.
 */
#include "backend/recordings/SaveRecordingTask.h"

#include "backend/files/ParseSdkUtility.h"
#include "backend/files/Stopwatch.h"
#include "backend/messages/MatchMessages.h"
#include "backend/requests/Backend.h"
#include "competition/league/LeagueController.h"
#include "core/diagnostics/Log.h"
#include "core/runtime/AutobugAssertation.h"
#include "core/session/Grid.h"
#include "core/session/SessionController.h"
#include "core/types/Global.h"
#include "core/util/ConvertUtility.h"
#include "data/profile/ServerConfigFile.h"
#include "data/rules/Competitions.h"
#include "match/referee/statistics/MatchStatisticsData.h"
#include "profile/controller/PlayerController.h"
#include "recording/format/Record.h"
#include "recording/recorder/GameRecorder.h"

namespace Networking::Tasks {
namespace {

/// With the mode GoodOnly, a match with this many points is too long to be stored.
constexpr std::int32_t TooManyPoints = 10;
/// An opponent who scored fewer points than this is not offered the recording.
constexpr std::int32_t LeastScoreWorthWatching = 3;

}  // namespace

// Remembers the player of this moment, so that UploadAndBind() can tell later whether somebody
// else has taken over.
SaveRecordingTask::SaveRecordingTask(engine::DateTime creationTime, std::shared_ptr<const Record> recording,
                                     std::string fileName, std::shared_ptr<LeagueFixtures> fixture,
                                     std::optional<std::int32_t> rating, bool isDevCompleted)
    : _creationTime(creationTime),
      _recording(std::move(recording)),
      _fileName(std::move(fileName)),
      _fixture(std::move(fixture)),
      _rating(rating),
      _isDevCompleted(isDevCompleted),
      _player(Grid::SEC->Player()) {
    AutobugAssertation::IsNotNull(_recording, "Recording can not be null");
    AutobugAssertation::IsFalse(_fileName.empty(), "Recording file name can not be null");
    AutobugAssertation::IsNotNull(_fixture, "Fixture can not be null");

    // Forgets the file of the previous match. Until Compose() sets a new one,
    // GetParseRecFileName() answers "no_recording".
    Grid::BE->ResetLocalUserDataFiles();
    // These two values are copied now because Start() gives the recording away, while Bind() still
    // needs them after the upload.
    _isTieBreak = !_recording->Statistics->FullGame;
    _format = _recording->FormatMode;
}

// Can come at any stage: _progress is null before Compose(), and _bindRequest is null before
// Bind(), hence the checks. The routines test IsCompleted() after their waits, so that they do not
// overwrite the canceled status.
bool SaveRecordingTask::Cancel() {
    if (_bindRequest) _bindRequest->TryCancel();
    SetCanceled();
    if (_progress) _progress->CompleteWithError();
    return true;
}

void SaveRecordingTask::Start() {
    // The task gives up its reference here, so it does not keep all the frames in memory during
    // the upload. _recording is null from now on.
    const std::shared_ptr<const Record> recording = std::move(_recording);
    if (!IsWanted(*recording)) {
        SetCompleted();
        return;
    }
    try {
        Compose(*recording);
    } catch (const std::exception& exception) {
        Log::Write(LogCategory::Recordings, "Exception '{0}' during recording serialization", exception.what());
        Grid::BugReporter->SendAutoReport("Cannot serailize recording", exception.what());
        SetStatus(ErrorCode::InternalServerError, exception.what());
        return;
    }
    Run(UploadAndBind());
}

// The player's force setting goes first and overrules even a disabled mode and a match completed
// by a developer. Without it, the mode All takes a match of any length, and the remaining mode
// takes a total of 9 points but not one of 10.
bool SaveRecordingTask::IsWanted(const Record& recording) const {
    if (_player && _player->Hints.Settings.IsForceSaveFullRecording) return true;
    if (_isDevCompleted || GameRecorder::RecordMode == Data::RecordMode::Disabled) return false;
    return GameRecorder::RecordMode == Data::RecordMode::All || recording.Score.TotalScore() < TooManyPoints;
}

void SaveRecordingTask::Compose(const Record& recording) {
    Log::WriteFormat("[Recordings] Start serialize recording {0} of {1} frames.", _fileName,
                     recording.TotalFrameCount());
    _file = MyParseFile::Create(_fileName, recording.ToBytes(), _creationTime);
    _progress = std::make_shared<ParseFileProgress>(_file);
    _progress->Start();
    // Published before the upload begins, so the backend can name this file even if the upload
    // fails.
    Grid::BE->parse_RecFile = _file;
    Log::WriteFormat("[Recordings] Start saving recording file with compressed size {0}KB.",
                     _file->CompressedSize / ConvertUtility::SizeKB);
}

engine::Routine SaveRecordingTask::UploadAndBind() {
    const Stopwatch stopwatch;
    const engine::Task<> upload = ParseSdkUtility::SaveParseFile(_file, RetryCount, _progress, UploadTimeout);
    co_await upload;
    if (IsCompleted()) co_return;

    if (!upload.HasSucceeded()) {
        SetStatusFromTask(upload);
        engine::Log::Warning(engine::Format("[Recordings] File saving failed {0}:'{1}'", ErrorCode(), ErrorMessage()));
        // Only an unknown error is worth a bug report; other failures are just logged.
        if (ErrorCode() == ErrorCode::UnknownError) ReportFailure("Recording upload");
    } else if (_player != Grid::SEC->Player()) {
        SetCanceled();  // the game was unloaded meanwhile, and somebody else may be logged in
    } else if (_fixture->Stats.IsCanceled) {
        // A canceled fixture needs no link, so the task ends as a success without noting or
        // binding the file.
        SetCompleted();
    } else {
        stopwatch.ReportLatency("SaveFileRecording");
        // The address is noted before the server has confirmed the link, and it stays in the
        // profile if Bind() fails.
        NoteReplayInProfile();
        co_await Bind();
    }
    // Reads the status that the branch above has set, so a new branch must set one too.
    HasSucceeded() ? _progress->CompleteWithSuccess() : _progress->CompleteWithError();
}

// The profile may hold its own copy of the fixture, so the address goes both to _fixture and to
// the entry with the same id. The tournament rounds are searched first, and the league only if
// they have no match. Formats other than Animation leave the fixtures unchanged, but the last
// match is registered all the same.
void SaveRecordingTask::NoteReplayInProfile() const {
    const auto noteReplay = [this](LeagueFixtures& fixture) {
        if (_format != RecordFormatMode::Animation) return;

        fixture.GameVersion = Global::VERSION;
        fixture.replayUrl = _file->Url();
    };
    noteReplay(*_fixture);
    if (!_player) return;

    std::vector<LeagueFixtures>& rounds = _player->Tournaments.Fixtures;
    if (const auto round = std::ranges::find(rounds, _fixture->id, &LeagueFixtures::id); round != rounds.end()) {
        noteReplay(*round);
    } else if (const auto listed = Grid::LGU->League ? Grid::LGU->League->FindFixture(_fixture->id) : nullptr) {
        noteReplay(*listed);
    }
    PlayerDataUtility::RegisterLastMatch(*_player, *_fixture);
}

engine::Routine SaveRecordingTask::Bind() {
    // In this message, index 0 of the fixture's fields is the player and index 1 the opponent. An
    // opponent with 2 points gets no recording; one with 3 does, unless a developer completed the
    // match or this is an autotest account.
    const Messages::SaveRecordingForFixtureRequest message{
        .FixtureId = _fixture->id,
        .OpponentId = _fixture->playerID_1,
        .PlayerScore = _fixture->score_0,
        .OpponentScore = _fixture->score_1,
        .IsTieBreak = _isTieBreak,
        .HighlightRating = _rating,
        .NoRecordingForOpponent =
            _isDevCompleted || _fixture->score_1 < LeastScoreWorthWatching || Grid::PLC->IsAutotestAccount(),
        .Format = static_cast<std::int32_t>(_format),
        .Recording = _file->Stored};
    BackendLog::SendMod(LogEvent::fileReplay, "binding", _file->Name());
    // Silent keeps a failure away from the player. The request is stored in a member so that
    // Cancel() can reach it.
    _bindRequest = Grid::Backend->SendRequest(message, RequestStrategy::Silent);
    co_await _bindRequest;
    if (IsCompleted()) co_return;

    SetStatus(_bindRequest->Outcome(), _bindRequest->OutcomeMessage());
    BackendLog::Send(LogEvent::fileReplay, "complete", engine::EnumName(ErrorCode()));
    // Lost connections and timeouts are left out of the bug reports.
    if (IsFaulted() && ErrorCode() != ErrorCode::ConnectionError && ErrorCode() != ErrorCode::TimeOut) {
        ReportFailure("Record binding");
    }
}

// Takes the code and message from the task's own status, so that status must be set before the
// call.
void SaveRecordingTask::ReportFailure(std::string_view what) const {
    Grid::BugReporter->SendAutoReport(
        engine::Format("{0} failed ({1}:{2})", what, ErrorCode(), ErrorMessage()),
        engine::Format("File name:{0}\nError code:{1}\nError message:{2}", _file->Name(), ErrorCode(), ErrorMessage()));
}

}  // namespace Networking::Tasks
