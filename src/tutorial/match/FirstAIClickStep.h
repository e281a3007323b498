#pragma once

#include "tutorial/match/TutorialBasicStepForButton.h"

namespace Tutorial::Match {

/// Explains what it means that the agent plays, when the player first lets it.
class FirstAIClickStep : public TutorialBasicStepForButton {
    MatchActionButton& ButtonOf(const Screens::MatchScreen& screen) const override;
    engine::Routine Waiting() override;
};

}  // namespace Tutorial::Match
