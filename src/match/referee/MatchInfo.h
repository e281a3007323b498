#pragma once

#include "match/referee/MatchTypes.h"

/// Describes a match to play.
struct MatchInfo {
    MatchTypes Type = MatchTypes::League;
    ::TrainingType TrainingType = ::TrainingType::None;
    bool IsStarted = false;  // set by the referee
    bool ForAds = false;     // a quick match paid for by watching an advertisement
};
