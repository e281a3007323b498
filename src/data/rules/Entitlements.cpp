#include "data/rules/Entitlements.h"

#include "engine/base/ArgumentException.h"

using Data::Unlimited;

namespace PlayerDataUtility {

namespace {

bool Holds(std::int64_t end, std::int64_t now) {
    return end == Unlimited || end >= now;
}

std::int64_t TimeLeft(std::int64_t end, std::int64_t now) {
    return end == Unlimited ? Unlimited : std::max<std::int64_t>(end - now, 0);
}

void Extend(std::int64_t& end, std::int64_t now, std::int64_t duration) {
    end = end == Unlimited || duration == Unlimited ? Unlimited : std::max(end, now) + duration;
}

void RequireUnixTime(std::int64_t timestamp) {
    if (timestamp < 0) throw engine::ArgumentException("timestamp", "Unix timestamp cannot be negative");
}

}  // namespace

bool HasPremiumMembership(const PlayerData& playerData, std::int64_t timestamp) {
    RequireUnixTime(timestamp);
    return Holds(playerData.Currency.PremiumStatusExpirationTime, timestamp);
}

std::int64_t GetPremiumMembershipDuration(const PlayerData& playerData, std::int64_t timestamp) {
    return TimeLeft(playerData.Currency.PremiumStatusExpirationTime, timestamp);
}

std::int64_t AddPremiumMembership(PlayerData& playerData, std::int64_t timestamp, std::int64_t duration) {
    if (duration < Unlimited) throw engine::ArgumentException("duration", "Duration must be positive value");
    RequireUnixTime(timestamp);

    Extend(playerData.Currency.PremiumStatusExpirationTime, timestamp, duration);
    return playerData.Currency.PremiumStatusExpirationTime;
}

bool HasPremiumBoost(const PlayerData& playerData, std::int64_t timestamp) {
    return Holds(playerData.Currency.PremiumBoostExpirationTime, timestamp);
}

bool HasUnlimitedGameplay(const PlayerData& playerData, std::int64_t timestamp) {
    return Holds(playerData.Currency.UnlimitedGameplayEndTime, timestamp);
}

std::int64_t GetUnlimitedGameplayDuration(const PlayerData& playerData, std::int64_t timestamp) {
    return TimeLeft(playerData.Currency.UnlimitedGameplayEndTime, timestamp);
}

void AddUnlimitedGameplay(PlayerData& playerData, std::int64_t timestamp, std::int64_t duration) {
    if (duration < Unlimited)
        throw engine::ArgumentException("duration", "Duration value must be positive or -1 for infinite");
    Extend(playerData.Currency.UnlimitedGameplayEndTime, timestamp, duration);
}

bool HasCustomMatchDuration(const PlayerData& playerData) {
    return playerData.Currency.HasCustomMatchDuration;
}

}  // namespace PlayerDataUtility
