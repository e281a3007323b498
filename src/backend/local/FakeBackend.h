#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "data/competition/ClanSummary.h"

struct PlayerData;

/// Clubs that live only in this process, for trying a feature without a server. The game itself never uses them.
namespace Networking::Local::FakeBackend {

// None when there is no such club. Names are compared exactly.
Data::ClanInfo* GetClanInfo(std::string_view id);
Data::ClanInfo* FindClanByName(std::string_view name);

Data::ClanInfo& CreateClan(std::string name);
/// The first 50.
std::vector<Data::ClanSummary> QueryClans();

Data::ClanMemberSummary PlayerDataToClanMember(const PlayerData& player, Data::ClanRole role);

/// Eight capital letters.
std::string NewId();

}  // namespace Networking::Local::FakeBackend
