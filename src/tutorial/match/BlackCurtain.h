#pragma once

#include <utility>

#include "ui/framework/blocking/BlackScreen.h"

namespace Tutorial::Match {

/// The black screen behind which a lesson prepares the court. A routine that draws it owns it: if the routine is
/// stopped, the screen does not stay dark.
class BlackCurtain {
public:
    BlackCurtain() = default;
    BlackCurtain(const BlackCurtain&) = delete;
    ~BlackCurtain() {
        if (_isDrawn) Open();
    }

    /// These two take all input until they are done. A routine can wait for the handle.
    engine::Handle Draw() {
        _isDrawn = true;
        return UI::BlackScreen::AnimateFadeInTransition();
    }
    engine::Handle Open() {
        _isDrawn = false;
        return UI::BlackScreen::AnimateFadeOutTransition();
    }

    /// These two are for a routine that blocks the input itself. They take real seconds.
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
