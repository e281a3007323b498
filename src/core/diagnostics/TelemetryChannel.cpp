#include "core/diagnostics/TelemetryChannel.h"

#include "engine/base/Log.h"

using engine::Udp;

std::string TelemetryChannel::Host() const {
    const std::lock_guard lock(_mutex);
    return _host;
}

void TelemetryChannel::SetServer(std::string host, int port) {
    const std::lock_guard lock(_mutex);
    _host = std::move(host);
    _port = port;
}

void TelemetryChannel::Open() {
    const std::lock_guard lock(_mutex);
    _opening =
        Udp::Resolve(_host, _port).Then([self = shared_from_this(), host = _host, port = _port](const auto& endpoint) {
            // If the server was changed meanwhile, a late answer for the old one must not count.
            const std::lock_guard resolvedLock(self->_mutex);
            if (host == self->_host && port == self->_port) self->OnResolved(endpoint);
        });
}

void TelemetryChannel::OnResolved(const engine::Task<Udp::Endpoint>& endpoint) {
    if (!endpoint.HasSucceeded()) return engine::Log::Warning("BackendLog: failed to init log");

    _socket = std::make_unique<Udp>(endpoint.Result(), "BackendLog");
    _wasOpened = true;
}

void TelemetryChannel::Close() {
    const std::lock_guard lock(_mutex);
    _socket.reset();
}

bool TelemetryChannel::WasOpened() const {
    const std::lock_guard lock(_mutex);
    return _wasOpened || !_opening.IsCompleted();
}

void TelemetryChannel::Send(std::string record) {
    const std::lock_guard lock(_mutex);
    if (!_socket && _opening.IsCompleted()) Open();
    _opening.Then([self = shared_from_this(), record = std::move(record)](const auto&) { self->SendNow(record); });
}

void TelemetryChannel::SendNow(std::string_view record) const {
    const std::lock_guard lock(_mutex);
    if (!_socket) return engine::Log::Warning("BackendLog: socket is not initialized");
    _socket->Send(engine::AsBytes(record));
}
