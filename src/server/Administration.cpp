#include "server/Administration.h"

#include "backend/messages/InboxMessages.h"
#include "data/rules/Rewards.h"
#include "engine/base/ArgumentException.h"
#include "server/store/Crypto.h"
#include "server/world/ClanLife.h"
#include "server/world/World.h"

namespace Server::Administration {

namespace {

constexpr double MostHoursAtOnce = 100 * 365 * 24;

constexpr std::string_view InboxTypes[] = {
    NotificationType::IAPDiscount, NotificationType::Kicked,          NotificationType::LeagueEnd,
    NotificationType::Text,        NotificationType::OfferCompleted,  NotificationType::SpecialOffer,
    NotificationType::Update,      NotificationType::IAPPrice,        NotificationType::LevelUp,
    NotificationType::Discount,    NotificationType::TournamentEnded, NotificationType::BetaTestGift};

Account AccountOf(Store& store, std::string_view player) {
    const std::optional<Account> byName = store.Accounts.Find(store.Players.IdOfName(player).value_or(""));
    const std::optional<Account> byLogin = store.Accounts.FindByLogin(player);
    if (!byName && !byLogin) throw engine::ArgumentException("player", "No person has this name or login");

    // A player can choose somebody else's login as their name. They must not get that person's rights.
    if (byName && byLogin && byName->Id != byLogin->Id) {
        throw engine::ArgumentException("player", "This is the name of one person and the login of another");
    }
    return byName ? *byName : *byLogin;
}

/// Gives the player what the message announces. Returns whether their wallet now contains a prize that the client has
/// yet to show.
bool MakeTrue(PlayerData& profile, std::string_view type, const engine::Json& message) {
    using namespace Networking::Messages;
    const Data::PlayerCurrency before = profile.Currency;
    if (type == NotificationType::LeagueEnd) {
        Data::LeagueReward prize = message.As<LeagueEndedMessage>().Reward;
        if (prize.Level < 1) prize.Level = profile.LeagueLevel;
        PlayerDataUtility::AcceptLeagueReward(profile, prize);
    } else if (type == NotificationType::TournamentEnded) {
        PlayerDataUtility::AcceptEarnedReward(profile, message.As<TournamentEndedMessage>().Reward);
    } else if (type == NotificationType::OfferCompleted) {
        if (const auto reward = message.As<OfferCompletedMessage>().Data)
            PlayerDataUtility::RegisterOfferWallReward(profile, *reward);
    } else if (type == NotificationType::SpecialOffer) {
        const auto offer = message.As<Data::SpecialOfferInfo>();
        std::erase_if(profile.SpecialOffers, [&](const auto& older) { return older.ProductId == offer.ProductId; });
        profile.SpecialOffers.push_back(offer);
    }
    return profile.Currency != before;
}

}  // namespace

void Grant(Database& db, std::string_view player, Right right) {
    Store store(db);
    Account account = AccountOf(store, player);
    if (right == Right::Worker) {
        account.IsWorker = true;
        store.Accounts.Save(account);
    } else {
        store.Players.Edit(account.Id).Profile.IsDeveloper = true;
    }
    store.Commit();
}

void AdvanceClock(Database& db, double hours) {
    if (!(hours >= 0 && hours <= MostHoursAtOnce))
        throw engine::ArgumentException("hours", "The clock only goes forward, by a century at most");

    Store store(db);
    store.AdvanceClock(std::llround(hours * TimeUtility::HourLength));
    store.Commit();
}

void Post(Database& db, std::string_view player, const engine::Json& message) {
    const std::string type = message["Type"].ToText().value_or("");
    if (std::ranges::count(InboxTypes, type) == 0)
        throw engine::ArgumentException("message", "No inbox message has this \"Type\"");

    Store store(db);
    const std::string id = AccountOf(store, player).Id;
    if (type == NotificationType::Kicked) ClanLife::Leave(store, id);
    store.Inbox.Post(id, type, message, MakeTrue(store.Players.Edit(id).Profile, type, message));
    store.Commit();
}

std::string RenewWorkerPassword(Database& db) {
    Store store(db);
    std::optional<Account> account = store.Accounts.FindByLogin(Account::OwnWorkerLogin);
    if (!account) {
        account = {.Id = Crypto::NewId(),
                   .Login = std::string(Account::OwnWorkerLogin),
                   .CreationTime = store.Now(),
                   .IsWorker = true};
        store.Players.Put(World::NewPerson(account->Id, store.Now()));
    }

    // The password is as random as a token, so a fast hash is enough. A slow one would make the running game stutter.
    const std::string password = Crypto::NewSecret();
    account->PasswordHash = Crypto::Digest(password);
    store.Accounts.Save(*account);
    store.Commit();
    return password;
}

}  // namespace Server::Administration
