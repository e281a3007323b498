#pragma once

#include "tutorial/match/LessonStep.h"

class MatchActionButton;
namespace Screens {
class MatchScreen;
}

namespace Tutorial::Match {

/// Explains a button of the match screen when the player first presses it in a training. The press itself has its usual
/// effect before that.
class TutorialBasicStepForButton : public LessonStep {
protected:
    void RegisterListener() override;
    void OnActivated() override;
    /// The step never comes again, whether the player has read it, skipped it or left the match.
    void OnMatchEnded() override;
    void OnClosing(bool isSkipped) override;

    virtual MatchActionButton& ButtonOf(const Screens::MatchScreen& screen) const = 0;

private:
    void OnMatchStarted(MatchTypes type);
};

}  // namespace Tutorial::Match
