#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "data/competition/ClanSummary.h"

struct PlayerData;

/// Clubs that exist only in this process, to try a feature without a server. The game itself never uses them.
namespace Networking::Local::FakeBackend {

// These return none if there is no such club. Names must match exactly.
Data::ClanInfo* GetClanInfo(std::string_view id);
Data::ClanInfo* FindClanByName(std::string_view name);

Data::ClanInfo& CreateClan(std::string name);
/// The first 50 clubs.
std::vector<Data::ClanSummary> QueryClans();

Data::ClanMemberSummary PlayerDataToClanMember(const PlayerData& player, Data::ClanRole role);

/// An id of eight capital letters.
std::string NewId();

}  // namespace Networking::Local::FakeBackend
