#include "engine/net/Network.h"

#include <arpa/inet.h>

#include <atomic>
#include <cstring>
#include <string>

#include "engine/base/Statics.h"
#include "engine/base/Strings.h"

namespace engine {
namespace {

std::atomic<bool> isRemoteAllowed = false;
const StaticReset stayAtHome{[] { isRemoteAllowed = false; }};

bool IsLoopback(in_addr address) {
    return ntohl(address.s_addr) >> IN_CLASSA_NSHIFT == IN_LOOPBACKNET;
}

bool IsLoopback(const in6_addr& address) {
    return IN6_IS_ADDR_LOOPBACK(&address);
}

template <class Address> Address CopyAs(const sockaddr& address) {
    Address copy;
    std::memcpy(&copy, &address, sizeof copy);
    return copy;
}

}  // namespace

bool Network::IsRemoteAllowed() {
    return isRemoteAllowed;
}

void Network::AllowRemote(bool allowed) {
    isRemoteAllowed = allowed;
}

bool Network::MayReach(std::string_view host) {
    if (isRemoteAllowed || EqualsIgnoringCase(host, "localhost")) return true;

    const std::string text(host.starts_with('[') && host.ends_with(']') ? host.substr(1, host.size() - 2) : host);
    if (in_addr address; inet_pton(AF_INET, text.c_str(), &address) == 1) return IsLoopback(address);
    if (in6_addr address; inet_pton(AF_INET6, text.c_str(), &address) == 1) return IsLoopback(address);
    return false;
}

bool Network::MayReach(const sockaddr& address) {
    return isRemoteAllowed || IsThisMachine(address);
}

bool Network::IsThisMachine(const sockaddr& address) {
    if (address.sa_family == AF_INET) return IsLoopback(CopyAs<sockaddr_in>(address).sin_addr);
    return address.sa_family == AF_INET6 && IsLoopback(CopyAs<sockaddr_in6>(address).sin6_addr);
}

std::string Network::NameOf(const sockaddr& address) {
    char name[INET6_ADDRSTRLEN] = "";
    if (address.sa_family == AF_INET6) {
        in6_addr number = CopyAs<sockaddr_in6>(address).sin6_addr;
        // An IPv4 address in the form of the other kind
        if (IN6_IS_ADDR_V4MAPPED(&number))
            return inet_ntop(AF_INET, number.s6_addr + sizeof number - sizeof(in_addr), name, sizeof name);
        std::memset(number.s6_addr + sizeof number / 2, 0, sizeof number / 2);
        inet_ntop(AF_INET6, &number, name, sizeof name);
    } else {
        const in_addr number = CopyAs<sockaddr_in>(address).sin_addr;
        inet_ntop(AF_INET, &number, name, sizeof name);
    }
    return name;
}

std::string Network::NameOf(std::string_view address) {
    const std::string text(address);
    sockaddr_in6 number{.sin6_family = AF_INET6};
    if (inet_pton(AF_INET6, text.c_str(), &number.sin6_addr) != 1) return text;
    return NameOf(reinterpret_cast<const sockaddr&>(number));
}

}  // namespace engine
