#include "server/functions/Call.h"

#include "core/util/CharSet.h"
#include "data/rules/Payment.h"
#include "data/rules/ProfileQueries.h"
#include "engine/base/Strings.h"
#include "engine/base/Utf8.h"

namespace Server {

namespace {

constexpr std::int32_t AdvertisementsPerDay = 24;

}  // namespace

void Call::Pay(Data::Price price) const {
    Require(PlayerDataUtility::CanPay(Profile, price, Now), Status::NotEnoughMoney);
    PlayerDataUtility::Pay(Profile, price, Now);
}

void Call::CountAdvertisement() const {
    if (std::exchange(Player.AdsDay, Store.Today()) != Store.Today()) Player.AdsWatched = 0;
    Require(++Player.AdsWatched <= AdvertisementsPerDay);
}

std::string Call::OwnFile(const std::string& name) const {
    Require(Store.Uploads.IsOwnedBy(name, Account.Id));
    return name;
}

std::optional<std::string> ValidName(std::string_view typed) {
    const std::string_view name = engine::Trim(typed);
    std::size_t position = 0;
    for (const char32_t character : engine::Utf8::Decode(name)) {
        if (!Utilities::IsAllowedInName(character, position++)) return std::nullopt;
    }
    return PlayerDataUtility::IsValidPlayerName(name) ? std::optional(std::string(name)) : std::nullopt;
}

}  // namespace Server
