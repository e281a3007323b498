/*
 * Runs the game server, and lets an administrator change its file from the command line. Serve
 * handles the network and looks after the workers by turns in a single loop, until a signal sets
 * isServingOver. The other commands check their arguments first and then pass their change to
 * Administer, which opens the existing file and turns rejected arguments into usage errors.
 */
#include <csignal>
#include <iostream>

#include "app/CommandLine.h"
#include "app/Commands.h"
#include "app/GameServer.h"
#include "engine/base/ArgumentException.h"
#include "engine/base/DateTime.h"
#include "engine/base/Format.h"
#include "engine/base/Strings.h"
#include "engine/storage/Files.h"
#include "server/Administration.h"
#include "server/Box.h"
#include "server/Listener.h"
#include "server/WorkerLauncher.h"

namespace {

// The signal handler may do hardly more than set a flag of this type; the loop in Serve reads it.
volatile std::sig_atomic_t isServingOver = false;

int Serve(const CommandLine& commandLine) {
    const std::string place = commandLine.Text("--serve");
    const std::size_t colon = place.rfind(':');
    // Without a colon the server listens on this machine only. The port is still found then,
    // because npos + 1 is 0 and the whole text is parsed.
    const std::string address = colon == place.npos ? "127.0.0.1" : place.substr(0, colon);
    const auto port = engine::ParseNumber<int>(place.substr(colon + 1));
    // Rejects text that is no number as well as -1 or 70000, which don't fit into 16 bits.
    if (!port || !std::in_range<std::uint16_t>(*port))
        throw UsageError("--serve needs a port, or an address and a port such as 0.0.0.0:1337.");

    Server::Box box(ServerFolder(commandLine));
    // Called for its effect, not its result: the file is there before the first request can come.
    box.File();
    Server::Listener listener(box, address, *port);
    Server::WorkerLauncher launcher(box);
    // The handler just sets the flag, so that Serve returns normally and launcher, listener and
    // box are destroyed, in this order.
    for (const int signal : {SIGINT, SIGTERM}) std::signal(signal, [](int) { isServingOver = true; });
    std::signal(SIGXFSZ, SIG_IGN);  // reaching a limit on the size of files then fails like a full disk
    std::cout << engine::Format("Serving {0} at http://{1}:{2}", box.Path(), address, listener.Port()) << std::endl;

    // Starts at 0, so that the first look follows the first round of network work.
    for (std::int64_t nextLook = 0; !isServingOver;) {
        listener.Pump(/*milliseconds*/ 200);
        if (engine::MonotonicMilliseconds() < nextLook) continue;

        engine::Guarded([&] { launcher.Look(); });
        // Counted from the end of the look, so a slow one doesn't bring the next one closer.
        nextLook = engine::MonotonicMilliseconds() + Server::WorkerLauncher::SecondsBetweenLooks * 1000;
    }
    return 0;
}

/// Changes something in the server's file. The file must exist: a mistake in the folder's name must not create a new
/// world there.
int Administer(const CommandLine& commandLine, const std::function<void(Server::Database&)>& change) {
    Server::Box box(ServerFolder(commandLine));
    // Must come before box.File(), which could create the file.
    if (!engine::Files::Exists(box.Path())) throw UsageError(engine::Format("There is no {0}.", box.Path()));
    try {
        change(box.File());
    } catch (const engine::ArgumentException& error) {
        throw UsageError(engine::Format("{0}.", error.what()));
    }
    return 0;
}

int Grant(const CommandLine& commandLine) {
    using Server::Administration::Right;
    const std::string right = commandLine.SecondText("--grant");
    // From here on the right is one of the two, so whatever is not "worker" below means developer.
    if (right != "worker" && right != "developer") throw UsageError("--grant knows the rights worker and developer.");

    return Administer(commandLine, [&](Server::Database& file) {
        Server::Administration::Grant(file, commandLine.Text("--grant"),
                                      right == "worker" ? Right::Worker : Right::Developer);
    });
}

int AdvanceClock(const CommandLine& commandLine) {
    return Administer(commandLine, [&](Server::Database& file) {
        // Without a number the clock moves by 0 hours.
        Server::Administration::AdvanceClock(file, commandLine.Number("--advance-clock", 0));
    });
}

int Post(const CommandLine& commandLine) {
    // Parsed before the server's file is opened, so that a malformed message leaves it untouched.
    const std::optional<engine::Json> message = engine::Json::TryParse(commandLine.SecondText("--post"));
    if (!message) throw UsageError(R"(--post needs a message such as '{"Type":"Text","Text":"Hello"}'.)");

    return Administer(commandLine, [&](Server::Database& file) {
        Server::Administration::Post(file, commandLine.Text("--post"), *message);
    });
}

const Command serveCommand{"--serve [ADDRESS:]PORT", "is the server for several players, without a window", Serve};
const Command grantCommand{"--grant PLAYER RIGHT", "makes a player of the server a worker or a developer", Grant};
const Command advanceClockCommand{"--advance-clock HOURS", "moves the server's clock forward, for good", AdvanceClock};
const Command postCommand{"--post PLAYER JSON", "puts a message into a player's inbox", Post};

}  // namespace
