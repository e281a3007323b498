#pragma once

#include <span>
#include <string>
#include <vector>

#include "engine/overlay/OverlayControls.h"

namespace engine {

/// A window of the developer overlay for as long as it lives. A panel holds its controls as members, names them to
/// this constructor in the order in which they stand, and listens to their events: see TimePanel.
class OverlayPanel {
public:
    OverlayPanel(std::string title, std::vector<overlay::Control> controls);
    virtual ~OverlayPanel();

    OverlayPanel(const OverlayPanel&) = delete;
    OverlayPanel& operator=(const OverlayPanel&) = delete;

    /// The oldest first.
    static std::span<OverlayPanel* const> All();

    const std::string Title;
    std::vector<overlay::Control> Controls;
    bool IsShown = true;

    /// Before every frame in which it is shown: the moment to read the game into the controls, silently.
    virtual void Refresh() {}

protected:
    Connections WhileAlive;
};

}  // namespace engine
