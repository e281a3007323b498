#pragma once

#include <concepts>
#include <functional>
#include <span>
#include <string>
#include <vector>

#include "engine/overlay/OverlayControls.h"

namespace engine {

/// A window of the developer overlay for as long as it lives. A panel holds its controls as members, names them to
/// this constructor in the order in which they stand, and binds them or listens to their events: see TimePanel.
class OverlayPanel {
public:
    /// Makes a panel that is shown at once.
    OverlayPanel(std::string title, std::vector<overlay::Control> controls);
    /// Makes a panel that stays hidden until it is chosen in the menu `group` of the overlay's bar.
    OverlayPanel(std::string group, std::string title, std::vector<overlay::Control> controls);
    virtual ~OverlayPanel();

    OverlayPanel(const OverlayPanel&) = delete;
    OverlayPanel& operator=(const OverlayPanel&) = delete;

    /// All panels, the oldest first.
    static std::span<OverlayPanel* const> All();

    /// The menu that lists the panel; empty for a panel that only code shows.
    const std::string Group;
    const std::string Title;
    std::vector<overlay::Control> Controls;

    /// For one that the game opens by itself: it is seen also while the developer has hidden the overlay.
    bool StaysOverGame = false;

    bool IsShown() const { return _isShown; }
    virtual void SetShown(bool isShown);

    /// Reads the game into the controls. It runs when the panel appears, and before every frame in which it is shown.
    void Update();

protected:
    /// Called each time the panel appears.
    virtual void OnShown() {}
    virtual void OnHidden() {}
    /// In every Update, after the bound controls. What it sets, it sets silently.
    virtual void Refresh() {}

    /// The control shows what `read` gives, and `write` gets what the developer makes of it.
    template <class T, std::invocable Read, std::invocable<const T&> Write>
    void Bind(overlay::Setting<T>& control, Read read, Write write) {
        _reads.push_back([&control, read] { control.Set(read(), /*notify*/ false); });
        WhileAlive += control.Changed_E.Connect(write);
    }
    template <class T> void Bind(overlay::Setting<T>& control, T& variable) {
        Bind(
            control, [&variable] { return variable; }, [&variable](const T& value) { variable = value; });
    }
    /// A number counts when its editing ends; what is none counts as 0. The format is as in "0.00".
    void BindNumber(overlay::Field& field, std::string format, std::function<float()> read,
                    std::function<void(float)> write);
    void BindNumber(overlay::Field& field, std::string format, float& variable);

    void WhenClicked(overlay::Button& button, std::function<void()> act) {
        WhileAlive += button.Clicked_E.Connect(std::move(act));
    }

    Connections WhileAlive;

private:
    std::vector<std::function<void()>> _reads;
    bool _isShown;
};

}  // namespace engine
