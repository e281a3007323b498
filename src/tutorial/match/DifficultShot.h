#pragma once

#include "tutorial/match/AdaptiveHintStep.h"

namespace Tutorial::Match {

/// Explains why a shot that is played in a hurry is weak.
class DifficultShot : public AdaptiveHintStep {
    void DoOpenStep() override;
    Schedule GetSchedule() const override;
};

}  // namespace Tutorial::Match
