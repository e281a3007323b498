#pragma once

#include <memory>
#include <mutex>
#include <string>

#include "engine/net/Udp.h"

/// The socket that BackendLog uses. It opens itself when a record has to be sent. While the server's address is looked
/// up, the records wait, but the game goes on. Any thread may use it.
class TelemetryChannel : public std::enable_shared_from_this<TelemetryChannel> {
public:
    TelemetryChannel(std::string host, int port) : _host(std::move(host)), _port(port) {}

    std::string Host() const;
    void SetServer(std::string host, int port);

    /// If this fails, it logs a warning and leaves the socket as it was.
    void Open();
    void Close();

    /// Whether a socket was ever open, or is being opened for the first time.
    bool WasOpened() const;

    /// Sends one datagram. A record that cannot be sent is lost.
    void Send(std::string record);

private:
    void OnResolved(const engine::Task<engine::Udp::Endpoint>& endpoint);
    void SendNow(std::string_view record) const;

    mutable std::recursive_mutex _mutex;  // recursive, because a completed task continues inside the call
    std::string _host;
    int _port;
    engine::Task<> _opening = engine::Task<>::FromResult();
    std::unique_ptr<engine::Udp> _socket;
    bool _wasOpened = false;
};
