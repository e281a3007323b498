#pragma once

#include "tutorial/TutorialBasicStep.h"

namespace Tutorial::Match {

/// Lets the player choose between tapping and swiping, and then starts the first exercise. No other step opens it.
class TapSwipeStep : public TutorialBasicStep {
protected:
    void DoOpenStep() override;
    void DoCloseStep(bool) override {}
    void OnAfterStepClose(bool isSkipped) override;
};

}  // namespace Tutorial::Match
