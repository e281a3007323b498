#pragma once

#include <list>

#include "engine/overlay/OverlayPanel.h"

namespace UI::Developer_Menu {

/// Opens single steps of the tutorial and its first match, whatever the player has learnt already.
class TutorialDevMenu : public engine::OverlayPanel {
public:
    TutorialDevMenu();

protected:
    void Refresh() override;

private:
    void Add(std::string caption, std::function<void()> act);

    std::list<engine::overlay::Button> _buttons;
};

}  // namespace UI::Developer_Menu
