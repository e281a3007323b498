/*
 * Plays a scene in a visible window and prints the speed, processor time and peak load of its
 * frames. A callback in the Present phase adds each picture to a FrameLog and quits the engine
 * when enough time has passed; the log is printed after the loop has ended. With --fps the game's
 * time advances in fixed steps, while the log goes on measuring real time.
 */
#include <sys/resource.h>

#include <algorithm>
#include <chrono>
#include <iostream>

#include "app/CommandLine.h"
#include "app/Commands.h"
#include "app/DeveloperScenes.h"
#include "app/WindowedGame.h"
#include "app/WorkLog.h"
#include "engine/base/Format.h"
#include "engine/platform/App.h"
#include "engine/platform/Device.h"
#include "engine/platform/Screen.h"
#include "engine/render/Quality.h"

namespace {

using engine::Format;

double Now() {
    return std::chrono::duration<double>(std::chrono::steady_clock::now().time_since_epoch()).count();
}

long PeakMegabytes() {
    rusage usage{};
    getrusage(RUSAGE_SELF, &usage);
    // Linux gives ru_maxrss in kilobytes. It is the peak of the whole process, start and loading
    // included.
    return usage.ru_maxrss / 1024;
}

/// Notes when the window has shown pictures. Times count from the first one.
class FrameLog {
public:
    void Add(engine::DrawCounts counts) {
        const double now = Now();
        // The first picture only starts the clock, so its own gap is 0 and the time it took to
        // load doesn't count.
        if (_pictures++ == 0) _first = _last = now;
        // The exchange yields the time of the previous picture and stores the new one in the same
        // step.
        _longest = std::max(_longest, now - std::exchange(_last, now));
        _allWork.Add();
        _mainWork.Add();
        // The two maxima are kept apart and may come from different frames.
        _most = {std::max(_most.DrawCalls, counts.DrawCalls), std::max(_most.Triangles, counts.Triangles)};
    }

    double Seconds() const { return _last - _first; }
    int Pictures() const { return _pictures; }

    void Print() const {
        // N pictures have N - 1 gaps between them. Three pictures at 0, 20 and 50 ms make 2 / 0.05
        // = 40 frames a second, with 30 ms as the longest. A single picture has no gap to divide
        // by.
        if (_pictures > 1) {
            std::cout << Format("{0:F1} frames a second over {1:F1} s; the longest took {2:F0} ms\n",
                                (_pictures - 1) / Seconds(), Seconds(), _longest * 1000);
            std::cout << Format(
                "Processor time a frame: {0:F1} ms, of it {1:F1} on the main thread, there at most {2:F0}\n",
                _allWork.Mean(_pictures - 1), _mainWork.Mean(_pictures - 1), _mainWork.Most());
        }
        std::cout << Format("At most {0} draw calls, {1:N0} triangles and {2} MB of memory\n", _most.DrawCalls,
                            _most.Triangles, PeakMegabytes());
    }

private:
    int _pictures = 0;
    double _first = 0, _last = 0, _longest = 0;
    // The first clock adds up all threads of the process, the second just the calling one, so Add
    // must be called on the main thread.
    WorkLog _allWork{CLOCK_PROCESS_CPUTIME_ID}, _mainWork{CLOCK_THREAD_CPUTIME_ID};
    engine::DrawCounts _most;
};

int MeasureFrames(const CommandLine& commandLine) {
    const DeveloperScene& scene = DeveloperScene::Named(commandLine.Text("--measure-frames"));
    const double seconds = commandLine.Number("--seconds", 10);
    const int limit = commandLine.Integer("--limit", 0);

    WindowedGame game(commandLine, engine::Window::Mode::Visible);
    scene.Open(commandLine);
    engine::App::SetTargetFrameRate(limit);

    FrameLog log;
    const double framesPerSecond = commandLine.Number("--fps", 0);
    const auto onShown = [&] {
        log.Add(engine::Graphics::Current().Counts);
        // With --fps 50, ten seconds are over after 500 pictures, however long they took.
        // Otherwise real time since the first picture counts, so that --seconds 0 quits right
        // there.
        const double passed = framesPerSecond > 0 ? log.Pictures() / framesPerSecond : log.Seconds();
        if (passed >= seconds) engine::App::Quit();
    };
    // Placed just behind the swap, so that the time noted is that of a picture already shown.
    const auto watch = engine::Engine::At(engine::Phase::Present).Connect(onShown, engine::Window::SwapOrder + 1);
    if (framesPerSecond > 0) {
        while (!engine::Engine::IsQuitting()) game.Engine().Tick(1.0 / framesPerSecond);
    } else {
        game.Run();
    }

    std::cout << Format("{0}, {1} x {2}, quality {3}\n", engine::Device::Current().GraphicsName,
                        engine::Screen::Size().x, engine::Screen::Size().y,
                        static_cast<int>(engine::Quality::Current().Level()));
    log.Print();
    return 0;
}

const Command measureFramesCommand{
    "--measure-frames NAME",
    "plays a scene in the window and prints what its frames cost (--seconds S, where 0 quits after "
    "the first; --limit N frames a second, --size WxH, --quality N; with --fps N the game's time passes as if it "
    "made so many, however long they take)",
    MeasureFrames};

}  // namespace
