/*
 * Opens a scene offscreen, runs it to the wanted moments and writes the pictures as one PNG, side
 * by side if there are several. The Photographer owns the passing of time: it counts the frames it
 * has run, and skips the drawing of those in between. Its moments must therefore be asked for in
 * rising order, as it cannot go back. Errors logged on the way turn the exit code to 1.
 */
#include <algorithm>
#include <cmath>
#include <iostream>

#include "app/CommandLine.h"
#include "app/Commands.h"
#include "app/DeveloperScenes.h"
#include "app/WindowedGame.h"
#include "engine/base/Log.h"
#include "engine/math/Random.h"
#include "engine/render/device/Graphics.h"
#include "engine/render/files/ContactSheet.h"
#include "engine/scene/Clock.h"
#include "engine/storage/Files.h"

namespace {

using engine::Bitmap;

/// Runs frames of equal length on a manual clock, and draws only those of which a picture is taken.
class Photographer {
public:
    Photographer(engine::Engine& engine, double frameLength) : _engine(engine), _frameLength(frameLength) {}

    Bitmap TakeAt(double seconds) {
        _engine.SetDrawing(false);
        // Stops one frame short, as the last one is drawn below. For 0.5 s at 0.02 s a frame, 24
        // frames pass unseen and the 25th is the picture; 0.6 s then takes four more and draws the
        // 30th. If the moment has already passed, just one more frame is run.
        for (const long last = std::lround(seconds / _frameLength); _frames + 1 < last;) RunFrame();

        Bitmap picture;
        // The pixels are read within the frame, in its Present phase, so picture is filled by the
        // time RunFrame returns.
        const auto reader = engine::Engine::At(engine::Phase::Present).Connect([&] {
            engine::Graphics::Current().SetTarget(nullptr);
            picture = engine::Graphics::Current().ReadPixels();
        });
        _engine.SetDrawing(true);
        RunFrame();
        return picture;
    }

private:
    void RunFrame() {
        _engine.Tick(_frameLength);
        ++_frames;
    }

    engine::Engine& _engine;
    double _frameLength;
    long _frames = 0;
};

int TakePicture(const CommandLine& commandLine) {
    const std::string name = commandLine.Text("--picture");
    const DeveloperScene& scene = DeveloperScene::Named(name);
    const int frames = std::max(1, commandLine.Integer("--frames", 1));
    // At least 1, because the frame length is 1 divided by this.
    const int framesPerSecond = std::max(1, commandLine.Integer("--fps", 50));
    const double start = commandLine.Number("--seconds", 0.5), interval = commandLine.Number("--interval", 0.1);

    bool isBroken = false;
    // Added before the game and the scene are made, so that errors during their start count too.
    const auto errors = engine::Log::AddHook([&](std::string_view, std::string_view, engine::LogLevel level) {
        if (level >= engine::LogLevel::Error) isBroken = true;
    });

    engine::Random::Cosmetic.Init(0);  // so that the same command gives the same picture
    WindowedGame game(commandLine, engine::Window::Mode::Offscreen);
    engine::Time().SetShownBetweenSteps(commandLine.Has("--fps"));  // otherwise each picture shows exactly a step
    scene.Open(commandLine);

    Photographer photographer(game.Engine(), 1.0 / framesPerSecond);
    std::vector<Bitmap> pictures;
    // Each moment is computed from the start, so that rounding errors don't add up: 0.5, 0.6, 0.7
    // and so on.
    for (int i = 0; i < frames; ++i) pictures.push_back(photographer.TakeAt(start + i * interval));

    // No more columns than pictures: three pictures with the usual four columns give three. The
    // clamp relies on frames being at least 1.
    const int columns = std::clamp(commandLine.Integer("--columns", 4), 1, frames);
    const std::string path = commandLine.Text("--out", name + ".png");
    engine::Files::Write(path, engine::ContactSheet(pictures, columns).EncodePng());
    std::cout << path << '\n';
    return isBroken ? 1 : 0;  // the picture is written all the same, because it may show what went wrong
}

const Command pictureCommand{
    "--picture NAME",
    "takes a scene's picture without a display (--seconds S, --size WxH, --quality N, --out FILE); "
    "--frames N makes a strip (--interval S, --columns N, --fps N)",
    TakePicture};

}  // namespace
