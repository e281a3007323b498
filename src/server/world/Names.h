#pragma once

#include <string>
#include <vector>

namespace Server {

/// The names for computer players and their clans: `assets/server/Names.json`.
struct Names {
    struct Country {
        std::string Code;  // as devices name their region
        std::vector<std::string> Women;
        std::vector<std::string> Men;
        std::vector<std::string> Nicknames;

        template <class V> static void Fields(V& v) {
            v("Code", &Country::Code);
            v("Women", &Country::Women);
            v("Men", &Country::Men);
            v("Nicknames", &Country::Nicknames);
        }
    };

    std::vector<Country> Countries;       // only these have a leaderboard of their own
    std::vector<std::string> ClanPlaces;  // a clan's name consists of a place and a word
    std::vector<std::string> ClanWords;
    std::vector<std::string> ClanMottos;

    /// The names, which are read when they are first needed.
    static const Names& All();

    template <class V> static void Fields(V& v) {
        v("Countries", &Names::Countries);
        v("ClanPlaces", &Names::ClanPlaces);
        v("ClanWords", &Names::ClanWords);
        v("ClanMottos", &Names::ClanMottos);
    }
};

}  // namespace Server
