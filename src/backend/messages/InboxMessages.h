#pragma once

#include <vector>

#include "backend/messages/RequestMessage.h"
#include "data/competition/LeagueResult.h"
#include "data/competition/TournamentResult.h"
#include "data/items/DiscountInfo.h"
#include "data/items/RewardData.h"
#include "data/profile/OfferWallReward.h"
#include "data/profile/PlayerCurrency.h"

/// The values for "Type" in an inbox message, or in a notification that the client creates itself.
namespace NotificationType {
inline constexpr std::string_view TournamentEnded = "TMEnd";
inline constexpr std::string_view Text = "Text";
inline constexpr std::string_view LeagueEnd = "LeagueEnd";
inline constexpr std::string_view Promotion = "Promotion";
inline constexpr std::string_view Kicked = "Kicked";
inline constexpr std::string_view Rate = "Rate";
inline constexpr std::string_view LevelUp = "LevelUp";
inline constexpr std::string_view SpecialOffer = "Offer";
inline constexpr std::string_view UnlimitedGameplayOffer = "UnlimitedGameplayOffer";
inline constexpr std::string_view CustomMatchDurationOffer = "CustomMatchDurationOffer";
inline constexpr std::string_view PremiumMembershipOffer = "PremiumMembershipOffer";
inline constexpr std::string_view BetaTestGift = "BetaTestGift";
inline constexpr std::string_view Discount = "Discount";
inline constexpr std::string_view IAPDiscount = "IAPDiscount";
inline constexpr std::string_view Update = "Update";
inline constexpr std::string_view IAPPrice = "IAPPrice";
inline constexpr std::string_view IAPOffer = "IAPOffer";
inline constexpr std::string_view OfferCompleted = "OFW";
inline constexpr std::string_view AdvancedRate = "AdvancedRate";
inline constexpr std::string_view FollowFacebook = "FollowFB";
}  // namespace NotificationType

namespace Networking::Messages {

/// Has no reply of its own: every reply contains the inbox.
struct GetMessagesRequest {
    static constexpr std::string_view Type = "GetMessages";
};

/// The server sends a message again until it is confirmed.
struct ConfirmReadNotificationsRequest {
    static constexpr std::string_view Type = "ConfirmReadMessages";

    std::vector<std::int32_t> Ids;

    template <class V> static void Fields(V& v) { v("IDs", &ConfirmReadNotificationsRequest::Ids); }
};

// An inbox message is a JSON object with "Type", "ID" and the fields of one of these records. "Kicked" and
// "BetaTestGift" have no other fields.

struct TextMessage {
    std::string Text;

    template <class V> static void Fields(V& v) { v("Text", &TextMessage::Text); }
};

struct LeagueEndedMessage {
    Data::LeagueResult Statistics;
    Data::LeagueReward Reward;
    std::optional<Data::PlayerCurrency> Currency;

    bool IsPromoted() const { return Reward.Level > Statistics.Level; }

    template <class V> static void Fields(V& v) {
        v("Stats", &LeagueEndedMessage::Statistics);
        v("Rewards", &LeagueEndedMessage::Reward);
        v("Currency", &LeagueEndedMessage::Currency, engine::OmitWhenAbsent);
    }
};

struct TournamentEndedMessage {
    Data::TournamentResult Stats;
    Data::RewardData Reward;
    std::optional<Data::PlayerCurrency> Currency;

    template <class V> static void Fields(V& v) {
        v("Stats", &TournamentEndedMessage::Stats);
        v("Rewards", &TournamentEndedMessage::Reward);
        v("Currency", &TournamentEndedMessage::Currency, engine::OmitWhenAbsent);
    }
};

struct DiscountMessage {
    std::int32_t WinsCount = 0;
    ::Data::DiscountInfo Data;

    template <class V> static void Fields(V& v) {
        v("WinsCount", &DiscountMessage::WinsCount);
        v("Data", &DiscountMessage::Data);
    }
};

struct IAPDiscountMessage {
    std::optional<::Data::IAPDiscountInfo> Data;

    template <class V> static void Fields(V& v) { v("Data", &IAPDiscountMessage::Data); }
};

struct IAPPriceMessage {
    ::Data::IAPPriceInfo Data;

    template <class V> static void Fields(V& v) { v("Data", &IAPPriceMessage::Data); }
};

struct OfferCompletedMessage {
    std::optional<::Data::OfferWallReward> Data;

    template <class V> static void Fields(V& v) { v("Data", &OfferCompletedMessage::Data); }
};

struct SpecialOfferMessage {
    std::string ProductId;
    std::int64_t ExpirationTime = 0;

    template <class V> static void Fields(V& v) {
        v("ProductId", &SpecialOfferMessage::ProductId);
        v("ETS", &SpecialOfferMessage::ExpirationTime);
    }
};

struct LevelUpMessage {
    std::int32_t Level = 0;

    template <class V> static void Fields(V& v) { v("Level", &LevelUpMessage::Level); }
};

struct UpdateMessage {
    std::int32_t OldVersion = 0;

    template <class V> static void Fields(V& v) { v("OldVersion", &UpdateMessage::OldVersion); }
};

}  // namespace Networking::Messages
