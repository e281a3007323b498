#pragma once

#include <cstdint>
#include <functional>

#include "core/runtime/IBugReportService.h"
#include "engine/base/Bytes.h"
#include "engine/tasks/Task.h"

/// Sends bug reports as telemetry records. If a report has a recording, that is uploaded first, and the record contains
/// its address.
class BugReporter : public IBugReportService {
public:
    static constexpr std::int64_t UploadTimeout = 30'000;  // milliseconds

    /// Stores a file on the server, and gives its address. It tries only once. Called on a worker thread.
    using Uploader = std::function<engine::Task<std::string>(const std::string& name, engine::Bytes content)>;

    /// The uploader that the game uses.
    static engine::Task<std::string> UploadToServer(const std::string& name, engine::Bytes content);

    /// Without an uploader, reports are sent without their recordings.
    explicit BugReporter(Uploader upload = {}) : _upload(std::move(upload)) {}

    static std::string_view GetAutoBugPrefix();

    std::string GetLastBallData() override;
    void BeginBugReport() override;
    void EndBugReport() override;

    void AutobugAssertion(bool condition, std::string_view message) override;

    void SendAutoReport(Networking::ErrorCode errorCode, std::string_view message) override;
    void SendAutoReport(std::string_view message) override;
    void SendAutoReport(std::string_view subject, std::string_view description) override;
    void SendAutoReport(std::string_view subject, std::string_view description, float delay) override;

    void SendExceptionAutoReport(std::string_view message, BugCategory category = BugCategory::Bugs) override;
    void SendExceptionAutoReport(std::string_view method, const std::exception& exception,
                                 std::string_view description) override;

    void SendReport(std::string_view subject, std::string_view description, BugCategory category) override;
    void SendReport(std::shared_ptr<const IRecordPartSerializable> recording, std::string_view subject,
                    std::string_view description, BugCategory category) override;
    void SendReport(const RecordFile& recordFile, std::string_view subject, std::string_view description,
                    BugCategory category) override;

private:
    Uploader _upload;
};
