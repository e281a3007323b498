#include "server/WorkerLauncher.h"

#include <sys/prctl.h>
#include <sys/resource.h>
#include <sys/wait.h>
#include <unistd.h>

#include <csignal>

#include "core/types/WorkerPassword.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/storage/Files.h"
#include "server/Administration.h"
#include "server/Box.h"
#include "server/world/AgentPlay.h"

namespace Server {

namespace {

constexpr std::int64_t PauseAfterFailure = 10 * TimeUtility::MinuteLength;
constexpr int LowestPriority = 19;

/// Returns 0 if no process can be created.
pid_t Spawn(std::vector<std::string> arguments, const std::string& password) {
    std::vector<char*> pointers;
    for (std::string& argument : arguments) pointers.push_back(argument.data());
    pointers.push_back(nullptr);

    std::string secret = engine::Format("{0}={1}", WorkerPasswordVariable, password);
    std::vector<char*> environment{secret.data()};
    for (char** variable = environ; *variable; ++variable) environment.push_back(*variable);
    environment.push_back(nullptr);

    const pid_t parent = getpid();
    const pid_t child = fork();
    if (child != 0) return std::max(child, 0);

    // Between fork and exec only system calls are allowed: the other threads do not exist here, and may have held any
    // lock.
    prctl(PR_SET_PDEATHSIG, SIGKILL);
    setpriority(PRIO_PROCESS, 0, LowestPriority);
    close_range(STDERR_FILENO + 1, ~0u, 0);
    if (getppid() == parent) execve(pointers.front(), pointers.data(), environment.data());
    _exit(EXIT_FAILURE);
}

}  // namespace

WorkerLauncher::~WorkerLauncher() {
    if (!IsWorkerRunning()) return;

    kill(_worker, SIGKILL);
    waitpid(_worker, nullptr, 0);
}

void WorkerLauncher::Look() {
    int exitStatus = 0;
    if (IsWorkerRunning() && waitpid(_worker, &exitStatus, WNOHANG) == 0) return;

    const bool hasJustEnded = std::exchange(_worker, 0) != 0;
    if (_box.IsNew()) return;

    try {
        Store store(_box.File());
        const bool isAnythingWaiting = !AgentPlay::Waiting(store).empty();
        const std::int64_t lastLoan = store.AgentMatches.EndOfLastLoan();
        store.Commit();

        if (hasJustEnded && (exitStatus != 0 || lastLoan == _loanBeforeLaunch)) {
            engine::Log::Warning("A worker has failed; its log is in the folder 'worker' beside the server's file.");
            _pausedUntil = store.Now() + PauseAfterFailure;
        }
        if (!isAnythingWaiting || store.Now() < _pausedUntil) return;

        _loanBeforeLaunch = lastLoan;
        Launch();
    } catch (const StoreBusy&) {
        // It will be tried again soon.
    } catch (const StoreError& error) {
        engine::Log::Once(engine::LogLevel::Warning, error.what());
    }
}

void WorkerLauncher::Launch() {
    const std::string options =
        engine::Format("-CustomArgs:Login={0};ServerID=0;MaxFrameDuration=5;Label=", Account::OwnWorkerLogin);
    _worker =
        Spawn({_program, "--worker", "--data", _box.Folder() + "/worker", "--server-data", _box.Folder(), options},
              Administration::RenewWorkerPassword(_box.File()));
}

}  // namespace Server
