#include "engine/overlay/OverlayPanel.h"

namespace engine {
namespace {

std::vector<OverlayPanel*> panels;

}  // namespace

OverlayPanel::OverlayPanel(std::string title, std::vector<overlay::Control> controls)
    : Title(std::move(title)), Controls(std::move(controls)) {
    panels.push_back(this);
}

OverlayPanel::~OverlayPanel() {
    std::erase(panels, this);
}

std::span<OverlayPanel* const> OverlayPanel::All() {
    return panels;
}

}  // namespace engine
