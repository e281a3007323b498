#pragma once

#include "engine/overlay/OverlayPanel.h"

namespace engine {

/// Everything that can stand between the player's hand and the game: the first thing to read when input seems dead.
class InputPanel : public OverlayPanel {
public:
    /// For what the engine does not know of, such as blockers, filter marks and input processors: each listener adds
    /// its lines.
    static inline Event<std::vector<std::string>&> Explaining_E;

    InputPanel();

    overlay::Label Clock{"Clock"}, Pointer{"Pointer"}, Selection{"Selection"}, Filters{"Filters"}, Keyboard{"Keyboard"},
        Gamepad{"Gamepad"}, Game;

protected:
    void Refresh() override;
};

}  // namespace engine
