#include "app/GameServer.h"

#include "app/CommandLine.h"
#include "backend/account/BackendManager.h"
#include "core/session/Grid.h"
#include "engine/net/Http.h"
#include "engine/net/Network.h"
#include "engine/scene/Routine.h"
#include "engine/storage/Files.h"
#include "match/referee/Judge.h"
#include "server/Box.h"
#include "server/WorkerLauncher.h"

namespace {

engine::Routine StartWorkersWhenNeeded(std::shared_ptr<Server::Box> box) {
    Server::WorkerLauncher launcher(*box);
    for (;;) {
        co_await engine::RealSeconds{Server::WorkerLauncher::SecondsBetweenLooks};

        if (!Grid::JDG || !Grid::JDG->IsMatchPlaying()) engine::Guarded([&] { launcher.Look(); });
    }
}

void JoinServer(const std::string& origin) {
    if (!origin.starts_with("http://") && !origin.starts_with("https://")) {
        throw UsageError("--server needs an address such as http://192.168.1.20:1337.");
    }
    BackendManager::UseOrigin(origin);
    engine::Network::AllowRemote(true);
}

}  // namespace

std::string ServerFolder(const CommandLine& commandLine) {
    return commandLine.Text("--server-data", engine::Files::SavesPath("/server"));
}

void OpenGameServer(const CommandLine& commandLine, StartsWorkers workers) {
    if (commandLine.Has("--server")) {
        JoinServer(commandLine.Text("--server"));
        return;
    }

    const auto box = std::make_shared<Server::Box>(ServerFolder(commandLine));
    engine::Http::Serve(BackendManager::ProdOrigin() + "/",
                        [box](const engine::HttpQuestion& question) { return box->Answer(question); });
    if (workers == StartsWorkers::WhenNeeded) engine::Runner::Start(StartWorkersWhenNeeded(box));
}
