#pragma once

#include <functional>
#include <list>
#include <string>

#include "devtools/menu/ProfileAccess.h"
#include "engine/overlay/OverlayPanel.h"

/// The base of panels whose buttons lead to another place. They can be pressed only while a player is logged in and no
/// match is played.
class TravelPanel : public engine::OverlayPanel {
public:
    using OverlayPanel::OverlayPanel;

protected:
    void Add(std::string caption, std::function<void()> act) {
        engine::overlay::Button& button = _buttons.emplace_back(std::move(caption));
        Controls.emplace_back(&button);
        WhenClicked(button, [act = std::move(act)] {
            if (DeveloperProfile()) act();
        });
    }

    void Refresh() override {
        for (engine::overlay::Button& button : _buttons) button.IsInteractable = CanTravel();
    }

private:
    std::list<engine::overlay::Button> _buttons;
};
