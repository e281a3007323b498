// Founding, joining, leading and finding clans.

#include "backend/messages/ClanMessages.h"
#include "backend/messages/InboxMessages.h"
#include "data/catalogue/GameConfig.h"
#include "data/rules/PlayerDataUtility.h"
#include "engine/base/Utf8.h"
#include "server/functions/FunctionTable.h"
#include "server/store/Crypto.h"
#include "server/world/ClanLife.h"

namespace Server {

namespace {

constexpr std::size_t LongestDescription = 200;
constexpr std::int32_t HighestMinRating = 5000;
constexpr std::size_t MostClansFound = 50;
constexpr std::size_t MostTopClans = 100;
constexpr std::size_t MostRecommendedClans = 20;

Clan KnownClan(const Call& call, const std::string& id) {
    return Found(call.Store.Clans.Find(id), Status::ClanNotFound);
}

Clan LedClan(const Call& call, const std::string& id) {
    Clan clan = KnownClan(call, id);
    Require(clan.Info.LeaderId == call.Account.Id, Status::NotClanLeader);
    return clan;
}

bool OwnsLocationOf(const PlayerData& profile, const Clan& clan) {
    return PlayerDataUtility::GetJoinPrice(profile, clan.Info).IsFree();
}

bool IsValidDescription(std::string_view text) {
    const std::u32string characters = engine::Utf8::Decode(text);
    const auto isControl = [](char32_t c) { return c < 0x20 || (c >= 0x7F && c <= 0x9F); };
    return characters.size() <= LongestDescription && std::ranges::none_of(characters, isControl);
}

void TakeSettings(const Call& call, Data::ClanInfo& clan, const auto& request) {
    clan.Name = Found(ValidName(request.Name), Status::BadClanName);
    Require(call.Store.Clans.IdOfName(clan.Name).value_or(clan.Id) == clan.Id, Status::ClanNameTaken);
    Require(IsValidDescription(request.Description), Status::BadClanDescription);
    clan.Description = request.Description;
    clan.MinRating = std::clamp(request.MinRating, 0, HighestMinRating);
}

Data::ClanInfo CreateClan(Call& call, const Messages::CreateClanRequest& request) {
    Require(call.Profile.PlayerCharacterParams.Level >= GameConfig::UnlockCreateClanPlayerLevel);
    Require(!PlayerDataUtility::IsClanMember(call.Profile), Status::AlreadyInClan);

    Clan clan{{.Id = Crypto::NewId(),
               .LeaderId = call.Account.Id,
               .Location = call.Profile.PlayerClubParams.ClubType,
               .MaxMembersCount = GameConfig::DefaultClanCapacity}};
    TakeSettings(call, clan.Info, request);
    call.Pay(GameConfig::CreateClanPrice);

    call.Store.Clans.Save(clan);
    ClanLife::Admit(call.Player, clan);
    call.Store.Players.Flush();
    return KnownClan(call, clan.Info.Id).Info;
}

Data::ClanMembershipRequest JoinClan(Call& call, const Messages::JoinClanRequest& request) {
    const Clan clan = KnownClan(call, request.ClanId);
    Require(!PlayerDataUtility::IsClanMember(call.Profile), Status::AlreadyInClan);
    Require(PlayerDataUtility::CanJoinClan(call.Profile, clan.Info));
    Require(OwnsLocationOf(call.Profile, clan), Status::NotPurchased);

    ClanLife::Admit(call.Player, clan);
    return {Crypto::NewId(), call.Account.Id, Data::ClanMembershipRequestStatus::Accepted};
}

void Expel(Store& store, const std::string& playerId) {
    ClanLife::Leave(store, playerId);
    if (store.Players.Get(playerId).IsComputer()) return;

    store.Inbox.Withdraw(playerId, NotificationType::Kicked);  // it says the same, and a leader could send any number
    store.Inbox.Post(playerId, NotificationType::Kicked);
}

void KickPlayer(Call& call, const Messages::KickPlayerRequest& request) {
    const Data::ClanInfo& clan = call.Profile.ClanInfo.emplace(LedClan(call, call.Profile.Clan.ClanId).Info);
    const auto member = std::ranges::find(clan.Members, request.PlayerId, &Data::ClanMemberSummary::PlayerId);
    Require(member != clan.Members.end(), Status::NotInClan);
    Require(PlayerDataUtility::CanKickPlayer(call.Profile, *member));
    Expel(call.Store, request.PlayerId);
}

engine::Json LeaveClanOrKick(Call& call) {
    Require(PlayerDataUtility::IsClanMember(call.Profile), Status::NotInClan);
    if (call.Arguments.Has("PlayerId")) {
        KickPlayer(call, call.Read<Messages::KickPlayerRequest>());
    } else {
        Require(call.Profile.Clan.Role != Data::ClanRole::Leader, Status::CannotLeaveOwnClan);
        ClanLife::Leave(call.Store, call.Account.Id);
    }
    return nullptr;
}

void DeleteClan(Call& call, const Messages::DeleteClanRequest& request) {
    const Clan clan = LedClan(call, request.ClanId);
    Require(PlayerDataUtility::CanDisbandClan(call.Profile, clan.Info));

    for (const Data::ClanMemberSummary& member : clan.Info.Members) {
        if (member.PlayerId != call.Account.Id) Expel(call.Store, member.PlayerId);
    }
    ClanLife::Leave(call.Store, call.Account.Id);
}

void SetClanSettings(Call& call, const Messages::SetClanSettingsRequest& request) {
    Clan clan = LedClan(call, request.ClanId);
    TakeSettings(call, clan.Info, request);
    ClanLife::Update(call.Store, clan);
}

Messages::ExpandClanResponse ExpandClan(Call& call, const Messages::ExpandClanRequest& request) {
    Clan clan = KnownClan(call, request.ClanId);
    const bool isMember = call.Profile.Clan.ClanId == clan.Info.Id;
    Require(isMember ? PlayerDataUtility::CanExpandClan(call.Profile, clan.Info)
                     : PlayerDataUtility::CanExpandAndJoinClan(call.Profile, clan.Info));
    Require(request.Place == clan.Info.MaxMembersCount + 1);  // else a member was quicker, and the price has risen

    call.Pay(PlayerDataUtility::GetExpandClanPrice(call.Profile, clan.Info));
    clan.Info.MaxMembersCount += 1;
    clan.Sponsors.insert(call.Account.Id);
    ClanLife::Update(call.Store, clan);
    return call.Wallet();
}

Data::ClanInfo GetClanInfo(Call& call, const Messages::GetClanInfoRequest& request) {
    return KnownClan(call, request.ClanId).Info;
}

/// The first clans in the order of `rank`, the lowest value first.
std::vector<Data::ClanSummary> ListClans(std::vector<Clan> clans, std::size_t most, auto rank) {
    std::ranges::stable_sort(clans, {}, rank);
    clans.resize(std::min(clans.size(), most));

    std::vector<Data::ClanSummary> list;
    for (const Clan& clan : clans) {
        const Data::ClanInfo& info = clan.Info;
        list.push_back({info.Id, info.Name, info.Icon, info.Location, static_cast<std::int32_t>(info.Members.size()),
                        info.Type, clan.Rating(), info.MaxMembersCount});
    }
    return list;
}

std::int32_t BestFirst(const Clan& clan) {
    return -clan.Rating();
}

bool IsOpenTo(const Clan& clan, const PlayerData& profile) {
    return clan.FreePlaces() > 0 && clan.Info.MinRating <= profile.EloRating;
}

std::vector<Data::ClanSummary> FindClans(Call& call, const Messages::FindClansRequest& request) {
    const std::string part = engine::Utf8::ToLower(request.NameSubstring.value_or(""));
    const auto isWithin = [](std::int64_t value, std::int32_t least, std::int32_t most) {
        return value >= least && (most == -1 || value <= most);
    };
    const auto isWanted = [&](const Clan& clan) {
        return engine::Utf8::ToLower(clan.Info.Name).find(part) != std::string::npos &&
               request.Location.value_or(clan.Info.Location) == clan.Info.Location &&
               isWithin(clan.Rating(), request.MinRating, request.MaxRating) &&
               isWithin(std::ssize(clan.Info.Members), request.MinMembers, request.MaxMembers) &&
               (!request.OnlyClubsCanJoin || IsOpenTo(clan, call.Profile));
    };

    std::vector<Clan> clans = call.Store.Clans.All();
    std::erase_if(clans, std::not_fn(isWanted));
    return ListClans(std::move(clans), MostClansFound, BestFirst);
}

std::vector<Data::ClanSummary> GetTopClans(Call& call, const Messages::GetTopClansRequest&) {
    return ListClans(call.Store.Clans.All(), MostTopClans, BestFirst);
}

std::vector<Data::ClanSummary> GetRecommendedClans(Call& call, const Messages::GetRecommendedClansRequest&) {
    std::vector<Clan> clans = call.Store.Clans.All();
    std::erase_if(clans, [&](const Clan& clan) { return !IsOpenTo(clan, call.Profile); });
    return ListClans(std::move(clans), MostRecommendedClans, [&](const Clan& clan) {
        const std::int64_t meanRating = clan.Rating() / std::ssize(clan.Info.Members);
        return std::pair(!OwnsLocationOf(call.Profile, clan), std::abs(meanRating - call.Profile.EloRating));
    });
}

}  // namespace

void AddClanFunctions(FunctionTable& table) {
    table.Add(CreateClan);
    table.Add(JoinClan);
    table.Add(Messages::LeaveClanRequest::Type, LeaveClanOrKick);
    table.Add(DeleteClan);
    table.Add(SetClanSettings);
    table.Add(ExpandClan);
    table.Add(GetClanInfo);
    table.Add(FindClans);
    table.Add(GetTopClans);
    table.Add(GetRecommendedClans);
}

}  // namespace Server
