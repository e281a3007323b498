#pragma once

#include "engine/input/Key.h"
#include "engine/overlay/InputPanel.h"
#include "engine/overlay/PanelDrawer.h"
#include "engine/overlay/TimePanel.h"
#include "engine/render/Material.h"

struct ImGuiContext;

namespace engine {

/// The developer's panels, drawn over everything with Dear ImGui. It reads the hands before the game does, knows no
/// filter or blocker, and runs on real time: it is the way out of a locked interface. Until Open it does not exist.
class Overlay {
public:
    /// Hides an open overlay, and shows it again.
    static constexpr Key HidingKey = Key::F1;

    static Overlay& Open();

    /// A hidden one costs nothing, and leaves the keyboard and the pointer to the game.
    void SetHidden(bool isHidden) { _isHidden = isHidden; }

    Overlay();
    ~Overlay();

    engine::TimePanel TimePanel;
    engine::InputPanel InputPanel;

private:
    void LoadFont();
    void RunFrame();
    void ClaimKeyboard(bool isWanted);
    void Draw();

    ImGuiContext* _context;
    Material _material{"Interface/Overlay"};
    PanelDrawer _drawer;
    bool _isHidden = false, _isDrawn = false, _hasKeyboard = false;
    Connections _phases;
};

}  // namespace engine
