#include "app/WindowedGame.h"

#include <chrono>
#include <thread>

#include "app/CommandLine.h"
#include "engine/Clock.h"
#include "engine/FramePacer.h"

namespace {

constexpr glm::ivec2 DefaultSize{1280, 720};

}  // namespace

WindowedGame::WindowedGame(const CommandLine& commandLine, engine::Window::Mode mode)
    : _window("Chalkline", commandLine.Size("--size", DefaultSize), mode) {}

WindowedGame::~WindowedGame() {
    _engine.reset();  // what the scenes hold on the graphics device goes while there is still a context
}

void WindowedGame::Run() {
    using std::chrono::steady_clock;

    engine::Time().SetShownBetweenSteps(true);
    const bool waitsForDisplay = _window.SetDisplaySync(true);
    engine::FramePacer pacer;

    for (auto last = steady_clock::now(); !engine::Engine::IsQuitting();) {
        const auto now = steady_clock::now();
        _engine->Tick(std::chrono::duration<double>(now - std::exchange(last, now)).count());

        if (!waitsForDisplay || engine::Engine::IsPaused()) {
            std::this_thread::sleep_until(pacer.NextFrame(steady_clock::now(), _window.DisplayRate()));
        }
    }
}
