/*
 * Uploads one log file and then creates the server object that refers to it. Save runs the two
 * steps in order, because CreateRecord needs the stored file that the upload leaves in `_file`.
 * The status of the task comes from the last step that ran, and the progress object is closed from
 * that status. Tell reports the stages of the upload to the backend log.
 */
#include "backend/knowledge/SaveACLogFileTask.h"

#include "backend/files/ParseSdkUtility.h"
#include "backend/files/Stopwatch.h"
#include "backend/parse/ParseClient.h"
#include "engine/base/Format.h"

namespace Networking::Tasks {

// `_progress` is built from `_file`, so `_file` must stay declared first in the class.
SaveACLogFileTask::SaveACLogFileTask(engine::DateTime creationTime, std::string_view fileName, engine::ByteView bytes,
                                     std::string logType, std::string urlACTop, std::string urlACBottom)
    : _file(MyParseFile::Create(fileName, bytes, creationTime)),
      _progress(std::make_shared<ParseFileProgress>(_file)),
      _logType(std::move(logType)),
      _urlACTop(std::move(urlACTop)),
      _urlACBottom(std::move(urlACBottom)) {}

engine::Routine SaveACLogFileTask::Save() {
    _progress->Start();
    Tell("start");
    const Stopwatch stopwatch;
    const engine::Task<> upload = ParseSdkUtility::SaveParseFile(_file, RetryCount, _progress, UploadTimeout);
    co_await upload;

    stopwatch.ReportLatency("SaveACLogFile");
    // Only a successful upload leads to a record. Otherwise the task takes over the failure or
    // cancellation of the upload.
    if (upload.HasSucceeded()) {
        Tell("end");
        co_await CreateRecord();
    } else {
        Tell(upload.IsCanceled() ? "cancelled" : "faulted");
        SetStatusFromTask(upload);
    }
    // Decided after the record has been created, so a file that was uploaded but got no record
    // still ends as an error.
    HasSucceeded() ? _progress->CompleteWithSuccess() : _progress->CompleteWithError();
}

engine::Routine SaveACLogFileTask::CreateRecord() {
    const std::optional<ParseUser> user = ParseUser::Current();
    engine::Json record;
    record.Set("FileName", _file->OriginalFileName);
    record.Set("file", _file->Stored->ToJson());
    // Without a logged-in user the field is still present, with an empty JSON value.
    record.Set("Player", user ? user->Pointer() : engine::Json());
    record.Set("Type", _logType);
    record.Set("urlACTop", _urlACTop);
    record.Set("urlACBottom", _urlACBottom);

    const Stopwatch stopwatch;
    const engine::Task<> creation = ParseClient::CreateObject("ACLogFiles", record);
    co_await creation;

    stopwatch.ReportLatency("SaveACLogFileRecord");
    // Must come before the report below, which reads the status and error of this task.
    SetStatusFromTask(creation);
    BackendLog::SendMod(LogEvent::fileACLog, HasSucceeded() ? "comlete" : engine::EnumName(ErrorCode()),
                        ErrorMessage());
}

void SaveACLogFileTask::Tell(std::string_view stage) const {
    BackendLog::SendMod(LogEvent::fileACLog, engine::Format("{0} {1}", stage, _logType), _file->Name());
}

}  // namespace Networking::Tasks
