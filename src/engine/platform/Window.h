#pragma once

#include <glm/glm.hpp>
#include <string>

#include "engine/base/Event.h"
#include "engine/scene/Clock.h"

struct SDL_Window;
union SDL_Event;

namespace engine {

struct Rect;

/// The program's window with its OpenGL 3.3 context. It feeds Input, Screen and the engine's pause and focus, and
/// shows the picture in Phase::Present. Nothing else in the engine needs it.
class Window {
public:
    /// Its turn in Phase::Present; who wants to read the finished picture comes before.
    static constexpr int SwapOrder = 100;

    enum class Mode {
        Visible,
        Offscreen  // needs no display, and takes no input
    };

    /// Throws where there is no display or no OpenGL 3.3.
    Window(const std::string& title, glm::ivec2 size, Mode mode);
    ~Window();

    Window(const Window&) = delete;
    Window& operator=(const Window&) = delete;

    /// None in a run without a window.
    static Window* Current() { return _current; }

    /// False where the system cannot wait for the display; then somebody else must pace the frames.
    bool SetDisplaySync(bool on);

    /// Pictures a second; 60 when unknown.
    int DisplayRate() const;

    void SetTextInput(bool on);
    /// An input method opens its list of words beside this area of the screen.
    void SetCaretArea(const Rect& pixels);
    std::string Clipboard() const;
    void SetClipboard(const std::string& text);

private:
    void Open(const std::string& title, glm::ivec2 size, Mode mode);
    void Close();

    void ReadEvents();
    void OnWindowEvent(const SDL_Event& event);
    void SetMinimised(bool isMinimised);
    void OnPointerEvent(const SDL_Event& event) const;
    void PublishSize() const;

    static inline Window* _current = nullptr;

    SDL_Window* _window = nullptr;
    void* _context = nullptr;
    Clock::Hold _whileMinimised;
    Connections _phases;
};

}  // namespace engine
