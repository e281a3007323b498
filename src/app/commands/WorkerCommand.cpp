/*
 * Plays the server's waiting matches without drawing, until the engine quits. The replay
 * controller does the work within the engine's ticks; the loop merely chooses how fast time
 * passes, and the controller's state at the end decides the exit code.
 */
#include <chrono>
#include <iostream>
#include <thread>

#include "app/Commands.h"
#include "app/GameServer.h"
#include "core/session/Grid.h"
#include "engine/scene/Clock.h"
#include "engine/scene/Engine.h"
#include "engine/storage/Files.h"
#include "match/referee/Judge.h"
#include "recording/worker/ServerReplayController.h"
#include "services/Availability.h"

namespace {

constexpr std::chrono::milliseconds IdleFrame{5};

/// During a match the clock runs as fast as the machine can. Between matches the worker waits for the network, which
/// needs real time.
int Work(const CommandLine& commandLine) {
    engine::Engine engine;
    engine.SetDrawing(false);
    Services::HaveAudience = false;
    // A worker must not start workers of its own, or they would multiply.
    OpenGameServer(commandLine, StartsWorkers::No);
    const ServerReplayController& worker = ServerReplayController::Create();

    while (!engine::Engine::IsQuitting()) {
        if (Grid::JDG->IsMatchPlaying()) {
            engine.Tick(engine::Clock::Step);
        } else {
            std::this_thread::sleep_for(IdleFrame);
            // Ticks by the 0.005 s just slept, so that game time roughly keeps up with real time.
            engine.Tick(std::chrono::duration<double>(IdleFrame).count());
        }
    }
    if (!worker.HasFailed()) return 0;

    std::cerr << "The worker has failed; the reason is in " << engine::Files::SavesPath("/Logs") << ".\n";
    return 1;
}

const Command workerCommand{"--worker", "plays the matches that wait on the server, without a window", Work};
const Command workerOptionsCommand{"-CustomArgs:A=1;B=2", "the same, with its options: see docs/server.md", Work};

}  // namespace
