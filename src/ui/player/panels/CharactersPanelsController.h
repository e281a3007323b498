#pragma once

#include "ui/screens/match/controls/CharacterInfoUI.h"

/// For developers: how fast the two characters of a match run and should run, written at their feet, and the ball's
/// figures. It is part of the match window, and is shown while the CharactersPanelUI is.
class CharactersPanelsController : public engine::Component {
public:
    int Order() const override { return engine::order::Projections; }

    template <class V> static void Fields(V& v) {
        v("_bottomCharacterPanel", &CharactersPanelsController::_bottomCharacterPanel);
        v("_topCharacterPanel", &CharactersPanelsController::_topCharacterPanel);
        v("_ballPanel", &CharactersPanelsController::_ballPanel);
    }

private:
    void OnLateFrame() override;

    engine::Ref<CharacterInfoUI> _bottomCharacterPanel, _topCharacterPanel, _ballPanel;
};
