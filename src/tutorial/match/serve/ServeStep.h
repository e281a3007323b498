#pragma once

#include "tutorial/match/serve/ServePracticeStep.h"

namespace Tutorial::Match {

/// The serve practice for players who tap or use a gamepad.
class ServeStep : public ServePracticeStep {
    void ShowToss() override;
    void ShowServe(const ServeGame::MiniGameUpdateEventArgs& toss) override;
    bool IsTextNeeded() const;
};

}  // namespace Tutorial::Match
