#pragma once

#include <memory>

#include "engine/platform/Window.h"
#include "engine/scene/Engine.h"

class CommandLine;

/// An engine that draws: into the window that the player sees, or offscreen for a picture.
class WindowedGame {
public:
    WindowedGame(const CommandLine& commandLine, engine::Window::Mode mode);
    ~WindowedGame();

    engine::Engine& Engine() { return *_engine; }

    /// Runs frames on measured time until the game quits.
    void Run();

private:
    std::unique_ptr<engine::Engine> _engine = std::make_unique<engine::Engine>();
    engine::Window _window;
};
