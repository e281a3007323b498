#pragma once

#include <string>
#include <vector>

#include "ui/framework/navigation/IInputProcessor.h"
#include "ui/framework/windows/WindowType.h"

namespace engine {
struct LayoutNode;
}

namespace UI {

/// What the scene "PUI" is made of: the lines of assets/ui/Windows.xml, in their order.
struct WindowIndex {
    struct Entry {
        std::string Name;
        std::string Layout;  // below assets/ui
        WindowType Type = WindowType::defaultType;
        int Layer = InputLayer::Screens;
    };

    std::vector<Entry> Windows, Screens;
    std::vector<Entry> Fixtures;  // objects that always exist, such as the black screen

    static WindowIndex Load();

    /// Throws a LayoutError for a line that makes no sense and for a name that is used twice.
    static WindowIndex From(const engine::LayoutNode& file);
};

}  // namespace UI
