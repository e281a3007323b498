#pragma once

#include "data/catalogue/LocationInfo.h"
#include "data/profile/PlayerData.h"

/// What a player may do in and with a club.
namespace PlayerDataUtility {

bool IsJoinClanUnlocked(const PlayerData& playerData);
bool IsClanMember(const PlayerData& playerData);
bool CanJoinClan(const PlayerData& playerData);
bool CanJoinClan(const PlayerData& playerData, const Data::ClanInfo& clan);
/// What joining costs: the price of the club's location, unless the player owns that.
Data::Price GetJoinPrice(const PlayerData& playerData, const Data::ClanInfo& clan);

bool CanExpandClan(const PlayerData& playerData, const Data::ClanInfo& clan);
/// Whether the player may buy a place in a full club and take it.
bool CanExpandAndJoinClan(const PlayerData& playerData, const Data::ClanInfo& clan);
/// The price of one more place in the club.
Data::Price GetExpandClanPrice(const PlayerData& playerData, const Data::ClanInfo& clan);
/// The price of one more place in the player's own club, which must have been loaded.
Data::Price GetExpandClanPrice(const PlayerData& playerData);

/// The leader may, unless somebody else has paid for a place.
bool CanDisbandClan(const PlayerData& playerData, const Data::ClanInfo& clan);
bool CanKickPlayers(const PlayerData& playerData);
bool CanKickPlayer(const PlayerData& playerData, const Data::ClanMemberSummary& member);

bool CanChangeClanLocation(const PlayerData& playerData);
/// Whether it may become the player's home. A leader cannot move other members to a place that costs money.
bool CanSelectLocaltion(const PlayerData& playerData, const Data::LocationInfo& location);

/// Records that the player has joined this club and moves their home there; with none, that they have left.
void SetClan(PlayerData& playerData, std::optional<Data::ClanInfo> clan);

}  // namespace PlayerDataUtility
