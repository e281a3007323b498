#include "profile/controller/Wallet.h"

#include "core/runtime/IBugReportService.h"
#include "core/session/Grid.h"
#include "data/rules/Payment.h"
#include "engine/base/Format.h"
#include "match/referee/MatchInfo.h"
#include "profile/controller/PlayerController.h"
#include "services/analytics/AnalyticsHelper.h"

void Wallet::Pay(Data::Price price, std::int64_t timestamp, std::string_view reason, std::string_view product) {
    PlayerDataUtility::Pay(*_controller.PlayerData, price, timestamp);
    Utilities::AnalyticsHelper::SpendCredits(reason, product, price);
    AnnouncePayment(price);
}

Data::Price Wallet::PayForMatch(const MatchInfo& matchInfo, std::int64_t timestamp) {
    const MatchKind kind{matchInfo.Type, matchInfo.TrainingType, matchInfo.ForAds};
    const Data::Price price = PlayerDataUtility::PayForMatch(*_controller.PlayerData, kind, timestamp);
    Utilities::AnalyticsHelper::PayForMatch(matchInfo, price);
    AnnouncePayment(price);
    return price;
}

void Wallet::AnnouncePayment(Data::Price price) const {
    if (price.IsFree()) return;

    if (price.Currency == Data::CurrencyType::Energy) {
        _controller.OnEnergyChanged(_controller.PlayerData->Currency.Energy);
    } else {
        _controller.OnCoinsChanged(price.Currency);
    }
}

void Wallet::ReplaceCurrency(const Data::PlayerCurrency& currency) {
    _controller.PlayerData->Currency = currency;
    _controller.OnGoldCoinsCountChanged();
    _controller.OnPremiumCoinsCountChanged();
    _controller.OnAvailableSkillPointsChanged(_controller.AvailableSkillPoints());
}

void Wallet::CheckCurrency(const std::optional<Data::PlayerCurrency>& server, std::string_view subject,
                           std::string_view caption, std::string_view amount) {
    const Data::PlayerCurrency& client = _controller.PlayerData->Currency;
    if (!server || client == *server) return;

    Grid::BugReporter->SendAutoReport(subject,
                                      engine::Format("Client:\n{0}\nServer:\n{1}\n{2}:\n{3}\n", engine::ToJson(client),
                                                     engine::ToJson(*server), caption, amount));
    ReplaceCurrency(*server);
}

std::int32_t Wallet::Energy() const {
    if (!_cachedEnergy)
        _cachedEnergy = PlayerDataUtility::GetRestoredEnergyValue(*_controller.PlayerData, _controller.ServerTime());
    return *_cachedEnergy;
}

void Wallet::UpdateEnergyTimer(std::int64_t now) {
    const std::int32_t energy = PlayerDataUtility::GetRestoredEnergyValue(*_controller.PlayerData, now);
    if (std::exchange(_cachedEnergy, energy) != energy) _controller.OnEnergyChanged(energy);
}
