#pragma once

#include <memory>
#include <mutex>
#include <string>

#include "engine/net/Udp.h"

/// The socket behind BackendLog. It opens itself when a record needs it; while a host's name is being looked up,
/// records wait for the outcome instead of the game. Any thread may use it.
class TelemetryChannel : public std::enable_shared_from_this<TelemetryChannel> {
public:
    TelemetryChannel(std::string host, int port) : _host(std::move(host)), _port(port) {}

    std::string Host() const;
    void SetServer(std::string host, int port);

    /// A failure is a warning in the log, and leaves the socket as it was.
    void Open();
    void Close();

    /// A socket has been open at some time, or the first one is about to be.
    bool WasOpened() const;

    /// One datagram; a record that cannot be sent is lost.
    void Send(std::string record);

private:
    void OnResolved(const engine::Task<engine::Udp::Endpoint>& endpoint);
    void SendNow(std::string_view record) const;

    mutable std::recursive_mutex _mutex;  // a task that has completed continues inside the call
    std::string _host;
    int _port;
    engine::Task<> _opening = engine::Task<>::FromResult();
    std::unique_ptr<engine::Udp> _socket;
    bool _wasOpened = false;
};
