#include <benchmark/benchmark.h>

#include "core/session/StartScene.h"
#include "engine/base/Format.h"
#include "engine/platform/App.h"
#include "engine/platform/Screen.h"
#include "engine/ui/Canvases.h"
#include "engine/ui/files/StyleSheet.h"
#include "support/GameRig.h"
#include "support/UiRig.h"
#include "ui/framework/lists/ListView.h"
#include "ui/framework/lists/VirtualListView.h"
#include "ui/framework/windows/UIManager.h"
#include "ui/framework/windows/WindowSample.h"

namespace {

/// The cost must not depend on the number of rows.
void VirtualListFrameScrolling(benchmark::State& state) {
    UiRig ui;
    ui.Show(R"(<Screen><VirtualColumn name="List" size="400 300" item-size="36" pool-size="11">
                 <RowItem name="_itemTemplate" template="true"><Text text="A row"/></RowItem>
               </VirtualColumn></Screen>)");
    auto& list = ui.Get<UI::VirtualListView>("List");
    list.SetData(std::vector<int>(state.range(0)));

    int frame = 0;
    for (auto _ : state) {
        list.ScrollRect()->Jump({0, frame++ % 80 < 40 ? 9 : -9});
        ui.Frames(1, 1.0 / 60);
        engine::Canvases::Current().DrawOverlays();
    }
}
BENCHMARK(VirtualListFrameScrolling)->Arg(20)->Arg(10'000)->Unit(benchmark::kMicrosecond);

void StartWithNinetyMoreWindows(benchmark::State& state) {
    UI::WindowIndex index = UI::WindowIndex::Load();
    for (int i = 0; i < 90; ++i) index.Windows.push_back({.Name = std::to_string(i), .Layout = "Dialogs/MessageBox"});
    for (auto _ : state) {
        UiRig ui;
        UIManager::LoadSceneNow(index);
    }
}
BENCHMARK(StartWithNinetyMoreWindows)->Unit(benchmark::kMillisecond);

/// A scene of its own for each window, as after the start of the game.
struct EmptyInterface {
    EmptyInterface() {
        engine::StyleSheet::Current();  // read once, long before any window
        engine::Screen::SetSize({1280, 720});
        LoadStartScene();
        UIManager::LoadSceneNow();
        Rig.Frames(2);
    }

    double MillisecondsOfFrame() {
        const std::clock_t start = std::clock();
        Rig.Frames(1, 1.0 / 60);
        engine::Canvases::Current().DrawOverlays();
        return 1000.0 * static_cast<double>(std::clock() - start) / CLOCKS_PER_SEC;
    }

    GameRig Rig;
};

/// With 1, every window and screen has been open before. Closed again, they must cost nothing.
void FrameOfTheBareInterface(benchmark::State& state) {
    EmptyInterface ui;
    if (state.range(0) > 0) {
        for (const auto& [name, show] : UI::WindowSample::All()) {
            engine::Guarded(show);
            UIManager::ClosePUI(/*closeScreen*/ true);
        }
        ui.Rig.Frames(100);
    }
    for (auto _ : state) ui.MillisecondsOfFrame();
    state.SetLabel(std::to_string(engine::App::ObjectCount()) + " objects");
}
BENCHMARK(FrameOfTheBareInterface)->Arg(0)->Arg(1)->Unit(benchmark::kMicrosecond);

/// The label names those that the player would feel to be late: from the call until their first picture is ready, with
/// the building of their objects.
void OpenEveryWindow(benchmark::State& state) {
    for (auto _ : state) {
        constexpr double mostMilliseconds = 30;
        std::string late;
        for (const auto& [name, show] : UI::WindowSample::All()) {
            EmptyInterface ui;
            const std::clock_t start = std::clock();
            engine::Guarded(show);  // a broken one is the tests' business
            const double opening = 1000.0 * static_cast<double>(std::clock() - start) / CLOCKS_PER_SEC;
            const double frame = ui.MillisecondsOfFrame();
            if (opening + frame > mostMilliseconds) late += engine::Format(" {0} {1:F0} ms", name, opening + frame);
        }
        state.SetLabel(late.empty() ? "all in time" : "late:" + late);
    }
}
BENCHMARK(OpenEveryWindow)->Unit(benchmark::kMillisecond)->Iterations(1);

/// The label tells the longest frame. Every trophy comes into view for the first time, and so is drawn.
void ScrollAShelfOfTrophies(benchmark::State& state) {
    EmptyInterface ui;
    UI::WindowSample::All().at("PlayerWindow/all-trophies")();
    const engine::SceneObject& window = UIManager::GetWindow("PlayerWindow")->Object();
    const auto& list = *window.FindBelow("_tournamentTrophiesList")->Get<UI::VirtualListView>();
    double longest = 0;
    for (auto _ : state) {
        list.ScrollRect()->Jump({-9, 0});
        longest = std::max(longest, ui.MillisecondsOfFrame());
    }
    state.SetLabel("the longest frame takes " + std::to_string(longest) + " ms");
}
BENCHMARK(ScrollAShelfOfTrophies)->Unit(benchmark::kMillisecond)->Iterations(600);

/// The label tells the longest frame.
void ScrollALeaderboardOfAHundred(benchmark::State& state) {
    EmptyInterface ui;
    UI::WindowSample::All().at("LeagueUI/ranking")();
    ui.Rig.Frames(10, 1.0 / 60);
    const engine::SceneObject& window = UIManager::GetWindow("LeagueUI")->Object();
    const auto& list = *window.FindBelow("_leadersList")->Get<UI::ListView>();
    double longest = 0;
    for (auto _ : state) {
        list.ScrollRect()->Jump({0, -9});
        longest = std::max(longest, ui.MillisecondsOfFrame());
    }
    state.SetLabel("the longest frame takes " + std::to_string(longest) + " ms");
}
BENCHMARK(ScrollALeaderboardOfAHundred)->Unit(benchmark::kMillisecond)->Iterations(400);

}  // namespace
