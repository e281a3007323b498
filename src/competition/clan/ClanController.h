#pragma once

#include <memory>
#include <optional>
#include <vector>

#include "backend/tasks/INetworkTask.h"
#include "data/competition/ClanInfo.h"
#include "data/competition/ClanSummary.h"
#include "engine/scene/Routine.h"

struct PlayerData;

namespace Player {

/// The directory of clubs, and the leader's say over their own: Grid::CC(). Whatever costs the player something or
/// changes their membership begins at PlayerController. A record that is passed in is changed in place on success.
class ClanController {
public:
    using Clan = std::shared_ptr<Data::ClanInfo>;
    using ListTask = Networking::NetworkTaskPtr<std::vector<Data::ClanSummary>>;

    static constexpr std::size_t MaxCachedMembers = 2;
    static constexpr std::size_t MaxTopClans = 100;

    struct Filter {
        static constexpr std::int32_t NoBound = -1;

        std::optional<ClubTypes> Location;
        std::int32_t MinRating = NoBound, MaxRating = NoBound;
        std::int32_t MinMembers = NoBound, MaxMembers = NoBound;
        bool OnlyJoinable = false;
    };

    /// Other members of the player's club, who stand about at its court.
    std::vector<std::shared_ptr<PlayerData>> CachedMembers;

    ListTask GetRecommendedClansAsync();
    /// The best first.
    ListTask FindClansAsync(std::string name) { return FindClansAsync(std::move(name), Filter{}); }
    ListTask FindClansAsync(std::string name, const Filter& filter);
    /// The list may be five minutes old.
    ListTask GetTopClansAsync();
    /// The player's own club is also stored in the profile.
    Networking::NetworkTaskPtr<Clan> GetCanInfoAsync(std::string clanId);

    /// It opens no window when it fails, and can be restarted.
    Networking::NetworkTaskPtr<> SetClanSettingsAsync(Clan clan, std::string_view name, std::string description,
                                                      std::int32_t minRating);
    Networking::NetworkTaskPtr<> KickPlayerAsync(Clan clan, const Data::ClanMemberSummary& member);
    /// The player's own. It raises no ClanChanged.
    Networking::NetworkTaskPtr<> DeleteClanAsync();

    /// At the login: fetches the player's club and fills `CachedMembers`. It never fails, but may load nobody.
    engine::Routine LoadClanPlayers();
    /// Fills `CachedMembers` anew with members drawn by chance.
    engine::Routine LoadMembersOf(Clan clan);
    void ResetState() { CachedMembers.clear(); }

    /// Ranks the members by rating, and names the leader.
    static void PostProcessClanInfo(Data::ClanInfo& clan);
};

}  // namespace Player
