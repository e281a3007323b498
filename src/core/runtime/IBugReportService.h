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

/// How the game reports its own mistakes: Grid::BugReporter. The subject of an automatic report begins with the build's
/// id.
class IBugReportService {
public:
    /// For code that does not know Grid; Grid::BugReporter is the same pointer. None in tools and developer scenes.
    static inline std::shared_ptr<IBugReportService> Current;

    /// A recording that is on the server already.
    struct RecordFile {
        std::optional<std::string> Url;
    };

    /// Throws if there is no match.
    virtual std::string GetLastBallData() = 0;

    /// Called before and after a tester types a report. Both pause the game, and neither lets it go on.
    virtual void BeginBugReport() = 0;
    virtual void EndBugReport() = 0;

    /// Reports when the condition is TRUE, and does not throw.
    virtual void AutobugAssertion(bool condition, std::string_view message) = 0;

    /// Does not report a ManualError, because the player has seen that failure.
    virtual void SendAutoReport(Networking::ErrorCode errorCode, std::string_view message) = 0;
    virtual void SendAutoReport(std::string_view message) = 0;
    virtual void SendAutoReport(std::string_view subject, std::string_view description) = 0;
    /// Sends the report after `delay` seconds of game time, so that the recording also shows what happened next.
    virtual void SendAutoReport(std::string_view subject, std::string_view description, float delay) = 0;

    virtual void SendExceptionAutoReport(std::string_view message, BugCategory category = BugCategory::Bugs) = 0;
    virtual void SendExceptionAutoReport(std::string_view method, const std::exception& exception,
                                         std::string_view description) = 0;

    /// If there is or was a match, its last serves are added.
    virtual void SendReport(std::string_view subject, std::string_view description, BugCategory category) = 0;
    virtual void SendReport(std::shared_ptr<const IRecordPartSerializable> recording, std::string_view subject,
                            std::string_view description, BugCategory category) = 0;
    virtual void SendReport(const RecordFile& recordFile, std::string_view subject, std::string_view description,
                            BugCategory category) = 0;

    virtual ~IBugReportService() = default;
};
