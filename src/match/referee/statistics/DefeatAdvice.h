#pragma once

#include "engine/base/Enum.h"

struct MatchStatisticsData;

/// What the bottom player should do differently next time.
enum class DefeatAdvice { None, PlayWider, RunBack, AimInside, FindTiming, SwingAtAll, ServeSafely };
ENUM_NAMES(DefeatAdvice, None, PlayWider, RunBack, AimInside, FindTiming, SwingAtAll, ServeSafely)

/// Goes by what cost the player the most points. None when no fault has come up again and again.
DefeatAdvice ChooseDefeatAdvice(const MatchStatisticsData& match);
