#pragma once

#include <functional>
#include <vector>

#include "engine/overlay/OverlayPanel.h"

namespace engine {

/// Shows any panel as a window of Dear ImGui, for one frame. What the developer did is only noted meanwhile, because
/// a handler may throw, or make and destroy panels.
class PanelDrawer {
public:
    void DrawAll();

    /// Works the controls, after ImGui's frame has ended.
    void Act() const;

private:
    struct Action {
        const OverlayPanel* Panel;
        std::function<void()> Run;
    };

    void DrawWindow(const OverlayPanel& panel);
    void Draw(const overlay::Label& label);
    void Draw(overlay::Button& button);
    void Draw(overlay::Toggle& toggle);
    void Draw(overlay::Field& field);
    void Draw(overlay::Slider& slider);
    void Draw(overlay::Dropdown& dropdown);

    void Later(std::function<void()> action) { _actions.push_back({_panel, std::move(action)}); }

    const OverlayPanel* _panel = nullptr;
    std::vector<Action> _actions;
};

}  // namespace engine
