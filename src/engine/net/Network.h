#pragma once

#include <string>
#include <string_view>

struct sockaddr;

namespace engine {

/// Where the program may connect to. Unless somebody says otherwise, nothing leaves this machine.
class Network {
public:
    static bool IsRemoteAllowed();
    static void AllowRemote(bool allowed);

    /// Judges by the text alone, so that not even a question for the name goes out.
    static bool MayReach(std::string_view host);
    static bool MayReach(const sockaddr& address);

    static bool IsThisMachine(const sockaddr& address);
    /// The address as text. Of an IPv6 address only the first half counts, because a customer has all of the other.
    static std::string NameOf(const sockaddr& address);
    /// The same for an address that somebody else has written. Other text stays as it is.
    static std::string NameOf(std::string_view address);
};

}  // namespace engine
