#pragma once

#include <string>
#include <vector>

namespace Server {

/// What computer players and their clans are called: `assets/server/Names.json`.
struct Names {
    struct Country {
        std::string Code;  // as a device tells its region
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
    std::vector<std::string> ClanPlaces;  // a clan's name is one of each
    std::vector<std::string> ClanWords;
    std::vector<std::string> ClanMottos;

    /// Read on first use.
    static const Names& All();

    template <class V> static void Fields(V& v) {
        v("Countries", &Names::Countries);
        v("ClanPlaces", &Names::ClanPlaces);
        v("ClanWords", &Names::ClanWords);
        v("ClanMottos", &Names::ClanMottos);
    }
};

}  // namespace Server
