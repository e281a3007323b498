#pragma once

#include "core/types/PlayerCourtSides.h"

// Short names, for tables of cases.
inline constexpr PlayerCourtSides Bottom = PlayerCourtSides::BottomPlayer, Top = PlayerCourtSides::TopPlayer;
