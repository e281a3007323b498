#pragma once

#include <memory>
#include <string>

struct MHD_Daemon;

namespace Server {

class Box;

/// Makes a box reachable over the network, with plain HTTP. It has no thread of its own: questions are answered during
/// Pump.
class Listener {
public:
    /// `address` is one of this machine's, such as "127.0.0.1", "[::1]" or "localhost". Port 0 takes any free port.
    /// Throws if it cannot listen there.
    Listener(Box& box, const std::string& address, int port);
    Listener(const Listener&) = delete;
    ~Listener();

    int Port() const;

    /// Handles what has arrived. If there is nothing, waits for at most so many milliseconds.
    void Pump(int milliseconds);

private:
    struct Reception;
    struct Download;

    std::unique_ptr<Reception> _reception;
    MHD_Daemon* _daemon = nullptr;
};

}  // namespace Server
