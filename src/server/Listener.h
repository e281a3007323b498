#pragma once

#include <string>

struct MHD_Daemon;

namespace Server {

class Box;

/// Puts a box on the network, over plain HTTP. It has no thread: questions are answered inside Pump.
class Listener {
public:
    /// `address` is one of this machine's, such as "127.0.0.1", "[::1]" or "localhost"; port 0 takes any that is free.
    /// Throws when it cannot listen there.
    Listener(Box& box, const std::string& address, int port);
    Listener(const Listener&) = delete;
    ~Listener();

    int Port() const;

    /// Does what can be done, and waits this long at most when there is nothing.
    void Pump(int milliseconds);

private:
    MHD_Daemon* _daemon = nullptr;
};

}  // namespace Server
