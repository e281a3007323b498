/*
 * Times competition and club windows on top of the scenes of the game's start: how long one takes
 * to open, and how long one frame takes while a leaderboard scrolls. Both load the start scene,
 * then the interface, and only then call a show function from the table of samples. Drawing the
 * overlays belongs to both measurements.
 */
#include <benchmark/benchmark.h>

#include "core/session/StartScene.h"
#include "engine/ui/Canvases.h"
#include "support/GameRig.h"
#include "ui/framework/lists/ListView.h"
#include "ui/framework/windows/UIManager.h"
#include "ui/framework/windows/WindowSample.h"

namespace {

/// From the click to the first picture, with all data at hand. The player must not feel it: 30 ms.
void OpenWindow(benchmark::State& state, const std::string& sample) {
    const UI::WindowSample::Shower show = UI::WindowSample::All().at(sample);
    for (auto _ : state) {
        state.PauseTiming();
        {
            // Lives in a block of its own, so that it is destroyed while the timing is still
            // paused; the loop then resumes the timing for the next round.
            GameRig rig;
            LoadStartScene();
            UIManager::LoadSceneNow();
            state.ResumeTiming();

            show();
            rig.Frames(2, 1.0 / 60);
            engine::Canvases::Current().DrawOverlays();
            state.PauseTiming();
        }
        state.ResumeTiming();
    }
}
BENCHMARK_CAPTURE(OpenWindow, League, "LeagueUI")->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(OpenWindow, Coach, "CoachWindow")->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(OpenWindow, Club, "ClubWindow/leader")->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(OpenWindow, Friends, "FriendsWindow/friends")->Unit(benchmark::kMillisecond);

/// One frame of it, which may take 20 ms.
void LeaderboardOfAHundredScrolling(benchmark::State& state) {
    GameRig rig;
    LoadStartScene();
    UIManager::LoadSceneNow();
    UI::WindowSample::All().at("LeagueUI/ranking")();
    rig.Frames(10, 1.0 / 60);

    const auto& list = *UIManager::GetWindow("LeagueUI")->Object().FindBelow("_leadersList")->Get<UI::ListView>();
    int frame = 0;
    for (auto _ : state) {
        // Turns round after 100 frames: frames 0 to 99 jump by 9, frames 100 to 199 by -9, and
        // frame 200 starts again.
        list.ScrollRect()->Jump({0, frame++ % 200 < 100 ? 9 : -9});
        rig.Frames(1, 1.0 / 60);
        engine::Canvases::Current().DrawOverlays();
    }
}
BENCHMARK(LeaderboardOfAHundredScrolling)->Unit(benchmark::kMillisecond);

}  // namespace
