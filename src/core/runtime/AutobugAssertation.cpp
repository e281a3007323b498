#include "core/runtime/AutobugAssertation.h"

#include "core/runtime/IBugReportService.h"
#include "engine/base/Format.h"

void AutobugAssertation::Fail(std::string_view message) {
    const AssertationException failure(std::string("Assertation failed. ").append(message));

    // Developer scenes and tools may run without a reporter.
    if (IBugReportService::Current) {
        IBugReportService::Current->SendAutoReport(
            message, engine::Format("Assertation failed.\n{0}\nStack trace:\n{1}", message, failure.Stack().Text()));
    }
    throw failure;
}
