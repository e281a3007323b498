#pragma once

#include "devtools/menu/TravelPanel.h"

namespace UI::Developer_Menu {

/// Opens single steps of the tutorial and its first match, whatever the player has learned already.
class TutorialDevMenu : public TravelPanel {
public:
    TutorialDevMenu();
};

}  // namespace UI::Developer_Menu
