#pragma once

#include "tutorial/match/LessonStep.h"

class MatchActionButton;
namespace Screens {
class MatchScreen;
}

namespace Tutorial::Match {

/// Explains a button of the match screen when the player presses it for the first time in a training. The button does
/// its work first.
class TutorialBasicStepForButton : public LessonStep {
protected:
    void RegisterListener() override;
    void OnActivated() override;
    /// Once is enough, whether it was read, skipped or cut short by the end of the match.
    void OnMatchEnded() override;
    void OnClosing(bool isSkipped) override;

    virtual MatchActionButton& ButtonOf(const Screens::MatchScreen& screen) const = 0;

private:
    void OnMatchStarted(MatchTypes type);
};

}  // namespace Tutorial::Match
