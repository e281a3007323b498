#pragma once

/// The environment variable with which a worker process gets its password. Every user of the machine could read a
/// password on the command line.
inline constexpr const char* WorkerPasswordVariable = "CHALKLINE_PASS";
