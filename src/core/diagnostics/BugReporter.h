#pragma once

#include <cstdint>
#include <functional>

#include "core/runtime/IBugReportService.h"
#include "engine/base/Bytes.h"
#include "engine/tasks/Task.h"

/// Sends bug reports as telemetry records. A recording is uploaded first, and the record carries its link.
class BugReporter : public IBugReportService {
public:
    static constexpr std::int64_t UploadTimeout = 30'000;  // milliseconds

    /// Stores a file on the server, in one attempt; the result is its address. Called on a worker.
    using Uploader = std::function<engine::Task<std::string>(const std::string& name, engine::Bytes content)>;

    /// The game's uploader.
    static engine::Task<std::string> UploadToServer(const std::string& name, engine::Bytes content);

    /// Without an uploader reports go out without their recordings.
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
