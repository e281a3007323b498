#pragma once

#include "engine/base/Enum.h"

/// Who tells a character where to run and where to strike.
enum class CommanderTypes { None, Human, WallAI, PluginAI };
ENUM_NAMES(CommanderTypes, None, Human, WallAI, PluginAI)
