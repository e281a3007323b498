#pragma once

#include <string_view>

#include "data/catalogue/BuildSettings.h"

/// The server's addresses, which are those of server 0 in the build's settings, whatever name a client uses for it.
namespace Server::Addresses {

inline const BuildSettings::Server& Settings() {
    return BuildSettings::Current().Servers.at(0);
}

/// The part of an address after "http://host:port".
inline std::string_view PathOf(std::string_view url) {
    return url.substr(std::min(url.find('/', url.find("//") + 2), url.size()));
}

/// The path below which the protocol's routes are; it ends in a slash.
inline std::string_view ApiPath() {
    return PathOf(Settings().ServerURL);
}

}  // namespace Server::Addresses
