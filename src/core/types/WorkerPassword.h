#pragma once

/// The environment variable that tells a worker its password. A command line could be read by every user of the
/// machine.
inline constexpr const char* WorkerPasswordVariable = "CHALKLINE_PASS";
