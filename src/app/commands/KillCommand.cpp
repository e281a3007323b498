/*
 * Tests whether the program copes with being killed: it starts itself as a child process, sends
 * SIGKILL after a random time, and repeats this on the same data. The last child is left to end by
 * itself. Each child is waited for before the next one starts, and the first that ends badly stops
 * the run with exit code 1.
 */
#include <sys/wait.h>
#include <unistd.h>

#include <chrono>
#include <csignal>
#include <iostream>
#include <thread>

#include "app/CommandLine.h"
#include "app/Commands.h"
#include "engine/base/Format.h"
#include "engine/math/Random.h"

namespace {

constexpr float ShortestLife = 0.2f, LongestLife = 10;  // seconds

/// Starts the same program with other arguments.
pid_t Launch(std::vector<std::string> arguments) {
    const pid_t child = fork();
    if (child < 0) throw engine::Exception("The program cannot be started.");  // -1 would mean all processes
    if (child != 0) return child;

    std::vector<char*> words;
    for (std::string& argument : arguments) words.push_back(argument.data());
    // execv finds the end of the arguments by this null pointer.
    words.push_back(nullptr);
    execv("/proc/self/exe", words.data());
    // Reached only if execv fails. _exit leaves out the exit handlers and buffers copied from the
    // parent, and HasFailed counts 127 as a failure.
    _exit(127);
}

bool HasFailed(int status) {
    // Exit code 0 and death by SIGKILL are fine, so a child that finishes before its kill passes
    // too. A crash such as SIGSEGV is a failure.
    return !(WIFEXITED(status) && WEXITSTATUS(status) == 0) && !(WIFSIGNALED(status) && WTERMSIG(status) == SIGKILL);
}

int KillAgainAndAgain(const CommandLine& commandLine) {
    if (!commandLine.Has("--data")) throw UsageError("--kill needs --data, or each start would be the first.");

    const int kills = commandLine.Integer("--kill", 0);
    const int seed = commandLine.Integer("--seed", 1);
    std::vector<std::string> arguments{"chalkline"};
    for (std::size_t i = 0; i < commandLine.Arguments().size(); ++i) {
        const std::string& argument = commandLine.Arguments()[i];
        if (argument == "--kill" || argument == "--seed") {
            // Skips the option's value as well. With --kill 3 --data D --seed 5, the first child
            // gets --data D --seed 6.
            ++i;
        } else {
            arguments.push_back(argument);
        }
    }
    arguments.insert(arguments.end(), {"--seed", ""});

    engine::Random chance(seed);
    for (int life = 1; life <= kills + 1; ++life) {
        arguments.back() = std::to_string(seed + life);  // so that two runs never create the same ids
        const pid_t child = Launch(arguments);
        if (life <= kills) {
            std::this_thread::sleep_for(std::chrono::duration<float>(chance.Range(ShortestLife, LongestLife)));
            // If the child has already ended, its process id stays reserved until waitpid, so the
            // signal cannot hit another process.
            kill(child, SIGKILL);
        }
        int status = 0;
        waitpid(child, &status, 0);
        if (HasFailed(status)) {
            std::cerr << engine::Format("Start {0} has failed.\n", life);
            return 1;
        }
    }
    std::cout << engine::Format("Killed {0} times, and started again each time.\n", kills);
    return 0;
}

const Command killCommand{
    "--kill N", "runs the program with the other options, kills it N times at random moments, and lets it end",
    KillAgainAndAgain};

}  // namespace
