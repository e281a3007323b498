#pragma once

#include <optional>
#include <string_view>

#include "data/items/Price.h"
#include "data/profile/PlayerCurrency.h"

class PlayerController;
struct MatchInfo;

/// Pays from the player's wallet, keeps it equal to the server's, and watches the energy come back.
/// A part of PlayerController, which describes the functions of the same names.
class Wallet {
public:
    explicit Wallet(PlayerController& controller) : _controller(controller) {}

    void Pay(Data::Price price, std::int64_t timestamp, std::string_view reason, std::string_view product);
    Data::Price PayForMatch(const MatchInfo& matchInfo, std::int64_t timestamp);

    void ReplaceCurrency(const Data::PlayerCurrency& currency);
    void CheckCurrency(const std::optional<Data::PlayerCurrency>& server, std::string_view subject,
                       std::string_view caption, std::string_view amount);

    std::int32_t Energy() const;
    void UpdateEnergyTimer(std::int64_t now);
    void ResetState() { _cachedEnergy.reset(); }

private:
    void AnnouncePayment(Data::Price price) const;

    PlayerController& _controller;
    mutable std::optional<std::int32_t> _cachedEnergy;
};
