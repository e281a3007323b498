#include "server/world/World.h"

#include "data/catalogue/GameConfig.h"
#include "data/catalogue/GameDataStorage.h"
#include "data/catalogue/LocalFriends.h"
#include "server/store/Crypto.h"
#include "server/world/Chance.h"
#include "server/world/ClanLife.h"
#include "server/world/ComputerPlayers.h"
#include "server/world/KnockOut.h"
#include "server/world/Names.h"
#include "server/world/Season.h"

namespace Server::World {

namespace {

constexpr std::int32_t WorldSeed = 1877;
constexpr std::int32_t DailyRatingSpread = 20;
constexpr std::int32_t FewestClanMembers = 3;

/// Creates a clan with some of `neighbours` as its members. There are as many of them as the clan has places, ordered
/// by rating.
void FoundComputerClan(Store& store, int number, std::vector<std::string> neighbours, engine::Random& dice) {
    const bool isFull = number % 10 == 4;
    const bool isAtFreeLocation = number % 2 == 0;
    const bool takesEverybody = number % 3 == 0;

    const std::int32_t lowestRating = store.Players.Get(neighbours.front()).BaseRating;
    const std::size_t members =
        isFull ? neighbours.size() : dice.Range(FewestClanMembers, GameConfig::DefaultClanCapacity);
    while (neighbours.size() > members) std::erase(neighbours, OneOf(neighbours, dice));

    std::vector<const Data::LocationInfo*> locations = GameConfig::Locations();
    std::erase_if(locations,
                  [&](const Data::LocationInfo* place) { return place->Price.IsFree() != isAtFreeLocation; });

    const Names& names = Names::All();
    const std::size_t places = names.ClanPlaces.size();
    const std::string& word = names.ClanWords[(number + number / places) % names.ClanWords.size()];
    const Clan clan{{.Id = Crypto::NewId(),
                     .Name = names.ClanPlaces[number % places] + " " + word,
                     .Description = OneOf(names.ClanMottos, dice),
                     .LeaderId = neighbours.back(),
                     .Location = OneOf(locations, dice)->Type,
                     .MinRating = takesEverybody ? 0 : (lowestRating - 100) / 50 * 50,
                     .MaxMembersCount = GameConfig::DefaultClanCapacity}};
    store.Clans.Save(clan);
    for (const std::string& id : neighbours) ClanLife::Admit(store.Players.Edit(id), clan);
}

/// Whether other people's leagues, last matches or agents' results may refer to this person.
bool HaveOthersMet(const Store& store, const Player& player) {
    return player.FormerRating > 0 || player.VisitsDay > 0 ||
           player.Profile.Statistics.RatedMatchesPlayed() > Player::RatedMatchesToLearn ||
           store.AgentMatches.HaveOpponent(player.Id());
}

/// A computer player's look follows from their id, so it is the same in every world.
std::string IdOf(int number) {
    engine::Random dice(number);
    std::string id(Crypto::IdLength, ' ');
    for (char& character : id) character = OneOf(Crypto::IdLetters, dice);
    return id;
}

}  // namespace

void Populate(Store& store) {
    engine::Random dice(WorldSeed);
    std::vector<std::string> neighbours;
    int clans = 0;
    for (int number = 0; number < ComputerPlayers::Count; ++number) {
        Player player = ComputerPlayers::Make(store, number, IdOf(number), dice);
        for (const Data::LocalFriend& known : Data::LocalFriends) {
            if (known.BaseRating != player.BaseRating) continue;
            player.Profile.Name = known.Name;
            player.Profile.FacebookId = known.SocialId;
        }
        const Player& known = store.Players.Put(std::move(player));
        if (known.Profile.PlayerCharacterParams.Level < GameConfig::UnlockCreateClanPlayerLevel) continue;
        neighbours.push_back(known.Id());
        if (neighbours.size() < GameConfig::DefaultClanCapacity) continue;

        FoundComputerClan(store, clans++, std::exchange(neighbours, {}), dice);
        store.Players.Flush();
        store.Players.Forget();
    }
}

Player NewPerson(std::string id, std::int64_t now) {
    Player player;
    PlayerData& profile = player.Profile;
    profile.ID = std::move(id);
    profile.EloRating = 300;
    profile.LeagueLevel = 1;
    profile.PlayerClubParams.ClubType = ClubTypes::Italy;
    profile.PlayerCharacterParams.CharacterID = GameDataStorage::DefaultMaleSkin().Id();
    profile.Currency = {.GoldCoins = 20,
                        .PremiumCoins = 5,
                        .TrainingPoints = GameConfig::DailyTrainingPoints,
                        .MirrorTrainingPoints = 1,
                        .Energy = MaxEnergy,
                        .MaxEnergy = MaxEnergy,
                        .QuickMatchEnergy = GameConfig::MaxQuickMatchEnergy};
    profile.Statistics.FirstLoginTimestamp = now;
    return player;
}

bool ReplaceDamagedComputers(Database& db) {
    const Players::Records readable = Players::ReadableRecords(db);
    if (!Players::AreRecordsDamaged(db, readable)) return false;

    Store store(db);
    for (const Players::Lost& lost : store.Players.ReplaceRecords(readable)) {
        if (lost.BaseRating == 0) return false;

        engine::Random dice(lost.BaseRating);
        Player player = ComputerPlayers::Make(store, ComputerPlayers::NumberNear(lost.BaseRating), lost.Id, dice);
        player.Profile.Name = lost.Name;
        player.Profile.FacebookId = lost.SocialId;
        player.Profile.EloRating = lost.Rating;
        if (const std::optional<Clan> clan = store.Clans.Find(lost.ClanId)) ClanLife::Admit(player, *clan);
        store.Players.Put(std::move(player));
    }
    store.Commit();
    return true;
}

void StartOver(Store& store, const std::string& playerId) {
    ClanLife::Leave(store, playerId);
    store.Leagues.Remove(playerId);
    store.Inbox.Clear(playerId);
    store.AgentMatches.RemoveAllOf(playerId);
    store.Uploads.RemoveAllOf(playerId);

    const Player& former = store.Players.Get(playerId);
    const PlayerData& old = former.Profile;
    Player player = NewPerson(playerId, store.Now());
    const bool hadStandIn = former.FormerRating > 0 && old.Name.empty();
    if (HaveOthersMet(store, former)) player.FormerRating = hadStandIn ? former.FormerRating : old.EloRating;
    player.Profile.IsDeveloper = old.IsDeveloper;
    player.Profile.FacebookId = old.FacebookId;
    player.Profile.Currency.ReceivedFBLinkReward = old.Currency.ReceivedFBLinkReward;
    store.Players.Put(std::move(player));
}

void Settle(Store& store, const std::string& playerId) {
    if (store.BeginDay()) {
        store.Players.RateComputersAnew(
            [&](std::int32_t base) { return base + store.Dice().Range(-DailyRatingSpread, DailyRatingSpread + 1); });
        ClanLife::SendRecruits(store);
    }
    KnockOut::Settle(store, playerId);
    Season::Settle(store, playerId);
}

}  // namespace Server::World
