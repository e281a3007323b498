#pragma once

#include "tutorial/match/serve/ServePracticeStep.h"

namespace Tutorial::Match {

/// The serve practice for players who swipe.
class SwipeServeStep : public ServePracticeStep {
    void ShowToss() override;
    void ShowServe(const ServeGame::MiniGameUpdateEventArgs& toss) override;
    bool IsRefused(const CourtTouchingEventArgs& touch) const override;
};

}  // namespace Tutorial::Match
