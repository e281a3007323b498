#pragma once

#include <string_view>

#include "data/catalogue/BuildSettings.h"

/// The box answers as server 0 of the build's settings, under whatever origin it is asked.
namespace Server::Addresses {

inline const BuildSettings::Server& Settings() {
    return BuildSettings::Current().Servers.at(0);
}

/// What follows "http://host:port".
inline std::string_view PathOf(std::string_view url) {
    return url.substr(std::min(url.find('/', url.find("//") + 2), url.size()));
}

/// Where the protocol's routes begin; it ends in a slash.
inline std::string_view ApiPath() {
    return PathOf(Settings().ServerURL);
}

}  // namespace Server::Addresses
