#pragma once

#include <memory>

#include "engine/platform/Window.h"
#include "engine/scene/Engine.h"

class CommandLine;

/// An engine that draws: into a window that the player sees, or invisibly for a picture.
class WindowedGame {
public:
    WindowedGame(const CommandLine& commandLine, engine::Window::Mode mode);
    ~WindowedGame();

    engine::Engine& Engine() { return *_engine; }

    /// Runs frames in real time until the game quits.
    void Run();

private:
    std::unique_ptr<engine::Engine> _engine = std::make_unique<engine::Engine>();
    engine::Window _window;
};
