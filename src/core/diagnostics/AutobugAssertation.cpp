#include "core/diagnostics/AutobugAssertation.h"

#include "core/diagnostics/IBugReportService.h"
#include "core/session/Grid.h"
#include "engine/Format.h"

void AutobugAssertation::Fail(std::string_view message) {
    const AssertationException failure(std::string("Assertation failed. ").append(message));

    // A developer scene or a tool may run without a reporter.
    if (Grid::BugReporter) {
        Grid::BugReporter->SendAutoReport(
            message, engine::Format("Assertation failed.\n{0}\nStack trace:\n{1}", message, failure.Stack().Text()));
    }
    throw failure;
}
