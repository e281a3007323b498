/*
 * Names the phases, results and announcements that MatchLogicType works with; ENUM_NAMES repeats
 * each list, so the two must be changed together.
 */
#pragma once

#include "engine/base/Enum.h"

enum class MatchPhaseType { Game, Tiebreak };
ENUM_NAMES(MatchPhaseType, Game, Tiebreak)

/// What the last point completed.
enum class LastBallStatusType { None, GameWon, SetWon, MatchWon };
ENUM_NAMES(LastBallStatusType, None, GameWon, SetWon, MatchWon)

enum class PreServeAnnouncementType { None, GamePoint, SetPoint, MatchPoint, Tiebreak };
ENUM_NAMES(PreServeAnnouncementType, None, GamePoint, SetPoint, MatchPoint, Tiebreak)
