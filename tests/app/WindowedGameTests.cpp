#include <SDL.h>
#include <gtest/gtest.h>

#include <chrono>
#include <cstdlib>

#include "app/CommandLine.h"
#include "app/WindowedGame.h"
#include "engine/base/Statics.h"
#include "engine/platform/App.h"

using namespace engine;

// That the rate does not fall short of the limit is the pacer's test: on a busy machine it rightly may.
TEST(WindowedGame, ItNeverRunsFasterThanTheFrameLimit) {
    ResetStatics();
    SDL_SetHintWithPriority(SDL_HINT_VIDEODRIVER, "offscreen", SDL_HINT_OVERRIDE);
    setenv("ALSOFT_DRIVERS", "null", /*overwrite*/ 1);
    WindowedGame game(CommandLine({"--size", "640x360", "--quality", "0"}), Window::Mode::Visible);
    App::SetTargetFrameRate(30);

    int frames = 0;
    const Connection counter = Engine::At(Phase::Present).Connect([&] {
        if (++frames == 16) App::Quit();
    });
    const auto start = std::chrono::steady_clock::now();
    game.Run();
    EXPECT_GE(std::chrono::steady_clock::now() - start, std::chrono::milliseconds(14 * 1000 / 30));
}
