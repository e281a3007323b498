#include "engine/net/Udp.h"

#include <netdb.h>
#include <sys/socket.h>
#include <unistd.h>

#include <cerrno>
#include <map>
#include <system_error>

#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/base/Statics.h"
#include "engine/net/Network.h"

namespace engine {
namespace {

std::mutex mutex;
std::map<std::pair<std::string, int>, Udp::Endpoint> knownHosts;
std::function<void(ByteView)> currentSink;

const StaticReset forgetHostsAndSink{[] {
    const std::lock_guard lock(mutex);
    knownHosts.clear();
    currentSink = nullptr;
}};

std::optional<Udp::Endpoint> LookUp(const std::string& host, int port, int flags) {
    const addrinfo hints{.ai_flags = flags | AI_NUMERICSERV, .ai_socktype = SOCK_DGRAM};
    addrinfo* found = nullptr;
    if (getaddrinfo(host.c_str(), std::to_string(port).c_str(), &hints, &found) != 0) return std::nullopt;

    const std::unique_ptr<addrinfo, void (*)(addrinfo*)> owner(found, freeaddrinfo);
    const auto* address = reinterpret_cast<const std::uint8_t*>(found->ai_addr);
    return Udp::Endpoint{Bytes(address, address + found->ai_addrlen)};
}

TaskFailure Unreachable(const std::string& host) {
    return {.Kind = TaskFailure::Kinds::Connection, .Message = "Cannot reach " + host};
}

const sockaddr* SystemAddress(const Udp::Endpoint& endpoint) {
    return reinterpret_cast<const sockaddr*>(endpoint.Address.data());
}

}  // namespace

Task<Udp::Endpoint> Udp::Resolve(const std::string& host, int port) {
    if (!Network::MayReach(host)) return Task<Endpoint>::FromFailure(Unreachable(host));
    if (const auto endpoint = LookUp(host == "localhost" ? "127.0.0.1" : host, port, AI_NUMERICHOST))
        return Task<Endpoint>::FromResult(*endpoint);

    const std::lock_guard lock(mutex);
    if (const auto known = knownHosts.find({host, port}); known != knownHosts.end())
        return Task<Endpoint>::FromResult(known->second);

    return RunOnWorker([host, port] {
        const std::optional<Endpoint> endpoint = LookUp(host, port, 0);
        if (!endpoint) throw TaskException(Unreachable(host));

        const std::lock_guard workerLock(mutex);
        return knownHosts[{host, port}] = *endpoint;
    });
}

Udp::Udp(Endpoint endpoint, std::string owner)
    : _endpoint(std::move(endpoint)),
      _owner(std::move(owner)),
      _socket(socket(SystemAddress(_endpoint)->sa_family, SOCK_DGRAM | SOCK_CLOEXEC, 0)) {
    constexpr timeval SendTimeout{.tv_usec = 100'000};
    if (_socket >= 0) setsockopt(_socket, SOL_SOCKET, SO_SNDTIMEO, &SendTimeout, sizeof SendTimeout);
}

Udp::~Udp() {
    if (_socket >= 0) close(_socket);
}

void Udp::Send(ByteView bytes) const {
    if (const std::lock_guard lock(mutex); currentSink) return currentSink(bytes);

    if (sendto(_socket, bytes.data(), bytes.size(), 0, SystemAddress(_endpoint), _endpoint.Address.size()) < 0)
        Log::Warning(Format("{0}: {1}", _owner, std::generic_category().message(errno)));
}

void Udp::SetSink(std::function<void(ByteView)> sink) {
    const std::lock_guard lock(mutex);
    currentSink = std::move(sink);
}

}  // namespace engine
