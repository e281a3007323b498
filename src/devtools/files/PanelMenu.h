#pragma once

#include "core/session/Grid.h"
#include "engine/overlay/OverlayPanel.h"
#include "ui/framework/views/UIController.h"

/// A menu of Grid::UI that the overlay draws. Like every menu it is found by its type, and unlike other panels it is
/// visible also while the overlay is hidden.
class PanelMenu : public Menu, public engine::OverlayPanel {
public:
    PanelMenu(UIMenuTypes type, std::string group, std::string title, std::vector<engine::overlay::Control> controls)
        : OverlayPanel(std::move(group), std::move(title), std::move(controls)) {
        MenuType = type;
        StaysOverGame = true;
    }

    /// Adds a menu of that kind to Grid::UI, hidden.
    template <class T> static T& Create() {
        return *Grid::UI->Object()
                    .CreateChild("Menu",
                                 [](engine::SceneObject& object) {
                                     object.SetActive(false);
                                     object.Add<T>();
                                 })
                    .template Get<T>();
    }

    void Show(bool state) override {
        Menu::Show(state);
        OverlayPanel::SetShown(state);
    }
    void Hide(bool state) override {
        Menu::Hide(state);
        OverlayPanel::SetShown(state);
    }
    /// Called when the developer closes the panel.
    void SetShown(bool isShown) override {
        if (isShown != IsShown()) Show(isShown);
    }

protected:
    using OverlayPanel::WhileAlive;
};
