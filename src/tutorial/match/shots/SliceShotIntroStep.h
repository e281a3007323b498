#pragma once

#include "tutorial/match/LessonStep.h"

namespace Tutorial::Match {

/// The coach explains what a slice is.
class SliceShotIntroStep : public LessonStep {
public:
    /// Puts both players where they stand for each ball of the practice.
    static void PlaceCharacters(Character& player, Character& coach);

protected:
    void OnActivated() override;
    engine::Routine Waiting() override;
    void OnClosing(bool isSkipped) override;
    void OnAfterStepClose(bool isSkipped) override;
};

}  // namespace Tutorial::Match
