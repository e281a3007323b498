/*
 * Answers what a player may do with a club and what it costs, and records joining or leaving. The
 * checks build on one another: level and membership first, then rating, then free places. Two
 * views of the club are used: the short Clan entry with id and role, and the optional ClanInfo
 * with the member list. SetClan writes both, so they agree after it returns.
 */
#include "data/rules/Clans.h"

#include "data/rules/Ownership.h"
#include "engine/base/ArgumentException.h"

using namespace Data;

namespace PlayerDataUtility {

namespace {

/// Each place beyond the first twenty costs this much more than the one before.
constexpr std::int32_t PlacePriceStep = 50;

bool IsLeader(const PlayerData& playerData, const ClanInfo& clan) {
    return playerData.ID == clan.LeaderId;
}

// The conditions shared by joining directly and by joining with a bought place; the number of
// members is left to the callers.
bool IsWelcome(const PlayerData& playerData, const ClanInfo& clan) {
    return CanJoinClan(playerData) && playerData.EloRating >= clan.MinRating;
}

}  // namespace

bool IsJoinClanUnlocked(const PlayerData& playerData) {
    return playerData.PlayerCharacterParams.Level >= GameConfig::UnlockJoinClanPlayerLevel;
}

bool IsClanMember(const PlayerData& playerData) {
    return !playerData.Clan.ClanId.empty();
}

bool CanJoinClan(const PlayerData& playerData) {
    return IsJoinClanUnlocked(playerData) && !IsClanMember(playerData);
}

bool CanJoinClan(const PlayerData& playerData, const ClanInfo& clan) {
    return IsWelcome(playerData, clan) && std::ssize(clan.Members) < clan.MaxMembersCount;
}

// A location that GameConfig does not know costs nothing, just like one the player already owns.
Price GetJoinPrice(const PlayerData& playerData, const ClanInfo& clan) {
    const LocationInfo* location = GameConfig::GetClub(clan.Location);
    return location && !IsLocationPurchased(playerData, *location) ? location->Price : Price::Zero;
}

bool CanExpandClan(const PlayerData&, const ClanInfo& clan) {
    return clan.MaxMembersCount < GameConfig::MaxClanMembers;
}

// Complements CanJoinClan: with 20 members in 20 places this one applies, with 19 the other does.
// Both are never true at once.
bool CanExpandAndJoinClan(const PlayerData& playerData, const ClanInfo& clan) {
    return IsWelcome(playerData, clan) && CanExpandClan(playerData, clan) &&
           std::ssize(clan.Members) == clan.MaxMembersCount;
}

Price GetExpandClanPrice(const PlayerData&, const ClanInfo& clan) {
    // The added 1 is the place being bought. At the default capacity that makes one extra place,
    // so 50 coins; two places above it, 3 * 50 = 150. Below the default the result would be zero
    // or negative, and max keeps the price at 0.
    const std::int32_t extraPlaces = clan.MaxMembersCount + 1 - GameConfig::DefaultClanCapacity;
    return {PlacePriceStep * std::max(extraPlaces, 0), CurrencyType::Coins};
}

Price GetExpandClanPrice(const PlayerData& playerData) {
    if (!playerData.ClanInfo) throw engine::ArgumentException("playerData", "The player's club is not loaded");
    return GetExpandClanPrice(playerData, *playerData.ClanInfo);
}

bool CanDisbandClan(const PlayerData& playerData, const ClanInfo& clan) {
    // The leader's own sponsorship does not stand in the way.
    const auto isOtherSponsor = [&](const ClanMemberSummary& member) {
        return member.IsSponsor && member.PlayerId != playerData.ID;
    };
    return IsLeader(playerData, clan) && std::ranges::none_of(clan.Members, isOtherSponsor);
}

bool CanKickPlayers(const PlayerData& playerData) {
    // Needs the loaded club and is false without it, whereas CanChangeClanLocation makes do with
    // the role in the short entry.
    return playerData.ClanInfo && IsLeader(playerData, *playerData.ClanInfo);
}

bool CanKickPlayer(const PlayerData& playerData, const ClanMemberSummary& member) {
    return CanKickPlayers(playerData) && !member.IsSponsor && member.PlayerId != playerData.ID;
}

bool CanChangeClanLocation(const PlayerData& playerData) {
    return playerData.Clan.Role == ClanRole::Leader;
}

bool CanSelectLocaltion(const PlayerData& playerData, const LocationInfo& location) {
    // Keeping the present home is allowed to everyone, and a player without a club chooses freely.
    if (location.Type == playerData.PlayerClubParams.ClubType || !IsClanMember(playerData)) return true;

    // Without a loaded member list nobody counts as alone, so a leader is then limited to free
    // locations.
    const bool isAlone = playerData.ClanInfo && playerData.ClanInfo->Members.size() == 1;
    return CanChangeClanLocation(playerData) && (location.Price.IsFree() || isAlone);
}

// Leaving clears both views of the club but keeps ClubType, so the player's home stays where the
// club was.
void SetClan(PlayerData& playerData, std::optional<ClanInfo> clan) {
    if (clan) {
        const ClanRole role = IsLeader(playerData, *clan) ? ClanRole::Leader : ClanRole::Member;
        playerData.Clan = {clan->Id, clan->Name, role, clan->MaxMembersCount};
        playerData.PlayerClubParams.ClubType = clan->Location;
    } else {
        playerData.Clan = {};
    }
    // Must come last, because the move empties the argument that the lines above read.
    playerData.ClanInfo = std::move(clan);
}

}  // namespace PlayerDataUtility
