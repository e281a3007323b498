#pragma once

#include <exception>
#include <memory>
#include <optional>
#include <string>
#include <string_view>

#include "core/types/ErrorCode.h"

class IRecordPartSerializable;

enum class BugCategory { Bugs = 0, ManualBugs = 1 };
ENUM_NAMES(BugCategory, Bugs, ManualBugs)

/// How the game reports its own faults: Grid::BugReporter. Automatic reports carry the build's id before their subject.
class IBugReportService {
public:
    /// For the layers below Grid, whose entry names this pointer. None in a tool or a developer scene.
    static inline std::shared_ptr<IBugReportService> Current;

    /// A recording that already lies on the server.
    struct RecordFile {
        std::optional<std::string> Url;
    };

    /// Throws outside a match.
    virtual std::string GetLastBallData() = 0;

    /// Around the time in which a tester types a report. Both pause the game; neither resumes it.
    virtual void BeginBugReport() = 0;
    virtual void EndBugReport() = 0;

    /// Reports when the condition is TRUE, and does not throw.
    virtual void AutobugAssertion(bool condition, std::string_view message) = 0;

    /// Reports nothing for ManualError: the user has been shown that failure.
    virtual void SendAutoReport(Networking::ErrorCode errorCode, std::string_view message) = 0;
    virtual void SendAutoReport(std::string_view message) = 0;
    virtual void SendAutoReport(std::string_view subject, std::string_view description) = 0;
    /// After `delay` seconds of game time, so that the recording shows what came of the fault.
    virtual void SendAutoReport(std::string_view subject, std::string_view description, float delay) = 0;

    virtual void SendExceptionAutoReport(std::string_view message, BugCategory category = BugCategory::Bugs) = 0;
    virtual void SendExceptionAutoReport(std::string_view method, const std::exception& exception,
                                         std::string_view description) = 0;

    /// With the last serves of the running or the last match, when there is one.
    virtual void SendReport(std::string_view subject, std::string_view description, BugCategory category) = 0;
    virtual void SendReport(std::shared_ptr<const IRecordPartSerializable> recording, std::string_view subject,
                            std::string_view description, BugCategory category) = 0;
    virtual void SendReport(const RecordFile& recordFile, std::string_view subject, std::string_view description,
                            BugCategory category) = 0;

    virtual ~IBugReportService() = default;
};
