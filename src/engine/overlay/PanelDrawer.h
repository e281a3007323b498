#pragma once

#include <functional>
#include <vector>

#include "engine/math/Rect.h"
#include "engine/overlay/OverlayPanel.h"

namespace engine {

/// Shows the panels as windows of Dear ImGui, and a bar to choose them from. What the developer did is only noted
/// during ImGui's frame, because a handler may throw, or make and destroy panels.
class PanelDrawer {
public:
    /// Whether there is anything to draw for a developer who has hidden the overlay.
    static bool HasPanelsOverGame();

    void DrawAll(bool isHidden);

    /// Works the controls, after ImGui's frame has ended.
    void Act();

private:
    struct Action {
        const OverlayPanel* Panel;
        std::function<void()> Run;
    };

    /// Where a window stands; y counts from the top.
    struct Place {
        const OverlayPanel* Panel;
        Rect Area;
        int Frames = 0;
    };

    void DrawBar();
    void DrawWindow(OverlayPanel& panel);
    Place& PlaceOf(const OverlayPanel& panel);
    /// The first gap, column by column; without one the window steps off the last.
    glm::vec2 FindGap(const OverlayPanel& panel, glm::vec2 size) const;

    void Draw(const overlay::Label& label);
    void Draw(overlay::Button& button);
    void Draw(overlay::Toggle& toggle);
    void Draw(overlay::Field& field);
    void Draw(overlay::Slider& slider);
    void Draw(overlay::Dropdown& dropdown);
    void Draw(overlay::List& list);

    void Later(std::function<void()> action) { _actions.push_back({_panel, std::move(action)}); }

    const OverlayPanel* _panel = nullptr;
    std::vector<Action> _actions;
    std::vector<Place> _places;  // of the panels that are shown
    float _top = 0;              // below the bar
};

}  // namespace engine
