#pragma once

#include <functional>
#include <string>

#include "engine/base/Bytes.h"
#include "engine/tasks/Task.h"

namespace engine {

/// A socket that sends datagrams to one place and expects no answer. Any thread may use it.
class Udp {
public:
    struct Endpoint {
        Bytes Address;  // as the system writes it
    };

    /// The host's first address. A name is looked up on a worker, once; numbers and known names complete at once.
    static Task<Endpoint> Resolve(const std::string& host, int port);

    /// `owner` stands before the log's line about a failure.
    Udp(Endpoint endpoint, std::string owner);
    ~Udp();

    Udp(const Udp&) = delete;
    Udp& operator=(const Udp&) = delete;

    /// One datagram. It waits for 100 ms at most; a failure is only logged.
    void Send(ByteView bytes) const;

    /// For tests: every datagram goes here, one at a time, instead of to the network.
    static void SetSink(std::function<void(ByteView)> sink);

private:
    Endpoint _endpoint;
    std::string _owner;
    int _socket;
};

}  // namespace engine
