#pragma once

#include <string_view>

/// Where the game finds server 0 unless it is told another origin. No socket stands behind this one: Http::Serve hands
/// it to the server in a box. The two keys only name the application; they are no secret.
namespace Networking::LocalServer {

inline constexpr std::string_view Origin = "http://box.localhost";
inline constexpr std::string_view ParsePath = "/parse/";
inline constexpr std::string_view ConfigPathFormat = "/game_conf_prod_{0}/";  // {0} is Global::VERSION
inline constexpr std::string_view SecondaryConfigPathFormat = "/game-conf/game_conf_prod_{0}.txt";

inline constexpr std::string_view ApplicationId = "ChalklineLocalServerApplication000000001";
inline constexpr std::string_view ClientKey = "ChalklineLocalServerPublicClient00000001";

}  // namespace Networking::LocalServer
