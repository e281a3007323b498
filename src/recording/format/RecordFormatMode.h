#pragma once

#include "engine/base/Enum.h"

/// A Full recording holds the commands, from which the match is simulated again; the other one holds what was seen.
enum class RecordFormatMode { Full, Animation };
ENUM_NAMES(RecordFormatMode, Full, Animation)
