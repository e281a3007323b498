/*
 * Measures what the interface costs the main thread in a frame, when a window stands still, when a
 * long list scrolls, when OpenGL draws it, and when a window is built and destroyed. The first two
 * open a sample layout and then repeat the same full frame. The OpenGL benchmark times the drawing
 * of the overlays alone.
 */
#include <benchmark/benchmark.h>

#include "engine/platform/Screen.h"
#include "engine/render/device/Graphics.h"
#include "engine/ui/Canvases.h"
#include "engine/ui/controls/ScrollView.h"
#include "engine/ui/controls/Toggle.h"
#include "engine/ui/files/Template.h"
#include "support/PictureRig.h"
#include "support/UiRig.h"

namespace {

using namespace engine;

/// All that the interface does in a frame, up to the vertices that it hands to the graphics device.
void RunFrame(UiRig& ui) {
    ui.Frames(1, 1.0 / 60);
    Canvases::Current().DrawOverlays();
}

void Open(UiRig& ui, std::string_view layout) {
    Screen::SetSize({1280, 720});
    Template::Load(layout).Instantiate();
    ui.MoveMouse({640, 360});
    // Half a second of frames at 60 a second passes untimed, so that the work of the first frames
    // after opening stays out of the caller's loop.
    for (int i = 0; i < 30; ++i) RunFrame(ui);
}

void InterfaceFrameWithAFullWindow(benchmark::State& state) {
    UiRig ui;
    Open(ui, "Samples/PlayerGear");
    for (auto _ : state) RunFrame(ui);
}
BENCHMARK(InterfaceFrameWithAFullWindow)->Unit(benchmark::kMicrosecond);

void InterfaceFrameScrolling200Rows(benchmark::State& state) {
    UiRig ui;
    Open(ui, "Samples/Gallery");
    ui.Get<Toggle>("list").Set(true);
    ScrollView& list = *ui.Object("_rows").GetInParents<ScrollView>();
    float position = 0;
    for (auto _ : state) {
        // The position only grows, and PingPong folds it back into 0 to 1: 0.4 stays 0.4, while
        // 1.2 becomes 0.8. At 0.001 a frame, the way from one end to the other takes 1000 frames.
        list.SetPosition(Axis::Y, PingPong(position += 0.001f, 1));
        RunFrame(ui);
    }
}
BENCHMARK(InterfaceFrameScrolling200Rows)->Unit(benchmark::kMicrosecond);

/// What the main thread spends in the driver too. The pixels themselves are the device's work, and not timed.
void InterfaceDrawnWithOpenGl(benchmark::State& state, const char* layout) {
    PictureRig rig;
    Template::Load(layout).Instantiate();
    rig.Frames(20);
    for (auto _ : state) {
        Canvases::Current().DrawOverlays();
        state.PauseTiming();
        // Reading the picture back waits until the device has finished it, so that its work does
        // not pile up and slow the next timed drawing.
        Graphics::Current().ReadPixels();
        state.ResumeTiming();
    }
}
BENCHMARK_CAPTURE(InterfaceDrawnWithOpenGl, FullWindow, "Samples/PlayerGear")
    ->Unit(benchmark::kMicrosecond)
    ->Iterations(100);
BENCHMARK_CAPTURE(InterfaceDrawnWithOpenGl, Gallery, "Samples/Gallery")->Unit(benchmark::kMicrosecond)->Iterations(100);
BENCHMARK_CAPTURE(InterfaceDrawnWithOpenGl, Match, "Samples/Match")->Unit(benchmark::kMicrosecond)->Iterations(100);

void InterfaceBuildingAFullWindow(benchmark::State& state) {
    UiRig ui;
    // Loaded once outside the loop: an iteration pays for making the objects, destroying them and
    // one frame, but not for loading the layout.
    const Template window = Template::Load("Samples/PlayerGear");
    for (auto _ : state) {
        Destroy(window.Instantiate());
        ui.Frames(1);
    }
}
BENCHMARK(InterfaceBuildingAFullWindow)->Unit(benchmark::kMicrosecond);

}  // namespace
