#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "support/TestRig.h"

/// A TestRig for the game's code: diagnostics run as they do in the program, and every bug report that the test has
/// not taken fails it. That includes each error and exception that reaches the log.
class GameRig : public engine::TestRig {
public:
    GameRig();
    ~GameRig();

    /// The telemetry records so far that hold this text: "<t>tutorial</t>".
    std::vector<std::string> Telemetry(std::string_view holding = {}) const;

    /// The bug report records since the last call; they now count as expected.
    std::vector<std::string> TakeBugReports();

    /// Says OK to an open message: a match waits with one for somebody who does nothing.
    static void AnswerMessage();

private:
    std::size_t _takenReports = 0;
};
