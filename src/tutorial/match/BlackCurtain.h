#pragma once

#include <utility>

#include "ui/framework/blocking/BlackScreen.h"

namespace Tutorial::Match {

/// The black that hides how a lesson sets the court up. It belongs to the routine that draws it: one that is stopped
/// halfway leaves no dark screen behind.
class BlackCurtain {
public:
    BlackCurtain() = default;
    BlackCurtain(const BlackCurtain&) = delete;
    ~BlackCurtain() {
        if (_isDrawn) Open();
    }

    /// These take all input until they are done. A routine waits for the handle.
    engine::Handle Draw() {
        _isDrawn = true;
        return UI::BlackScreen::AnimateFadeInTransition();
    }
    engine::Handle Open() {
        _isDrawn = false;
        return UI::BlackScreen::AnimateFadeOutTransition();
    }

    /// Real seconds; for a routine that has a blocker of its own.
    engine::RealSeconds DrawWithin(float seconds) {
        _isDrawn = true;
        UI::BlackScreen::Show(seconds);
        return {seconds};
    }
    engine::RealSeconds OpenWithin(float seconds) {
        _isDrawn = false;
        UI::BlackScreen::Hide(seconds);
        return {seconds};
    }

private:
    bool _isDrawn = false;
};

}  // namespace Tutorial::Match
