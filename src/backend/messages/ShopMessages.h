#pragma once

#include "backend/messages/PurchaseResponse.h"
#include "backend/messages/RequestMessage.h"
#include "data/catalogue/ClubTypes.h"

namespace Networking::Messages {

struct PurchaseRacketRequest {
    static constexpr std::string_view Type = "PurchaseItem";
    using Reply = PurchaseResponse;

    std::int32_t RacketId = 0;
    std::optional<std::string> DiscountId;

    template <class V> static void Fields(V& v) {
        v("ItemId", &PurchaseRacketRequest::RacketId);
        v("DiscountId", &PurchaseRacketRequest::DiscountId);
    }
};

struct PurchaseClothesRequest {
    static constexpr std::string_view Type = "PurchaseClothes";
    using Reply = PurchaseResponse;

    std::int32_t ClothesId = 0;
    std::optional<std::string> DiscountId;

    template <class V> static void Fields(V& v) {
        v("ClothesId", &PurchaseClothesRequest::ClothesId);
        v("DiscountId", &PurchaseClothesRequest::DiscountId);
    }
};

/// The colours are packed by ConvertUtility::Color2Int.
struct PurchaseColorizerRequest {
    static constexpr std::string_view Type = "PurchaseColorizer";
    using Reply = PurchaseResponse;

    std::int32_t ClothesId = 0;
    std::int32_t MainColor = 0;
    std::int32_t SecondColor = 0;

    template <class V> static void Fields(V& v) {
        v("ClothId", &PurchaseColorizerRequest::ClothesId);
        v("MainColor", &PurchaseColorizerRequest::MainColor);
        v("SecondColor", &PurchaseColorizerRequest::SecondColor);
    }
};

struct HireCoachRequest {
    static constexpr std::string_view Type = "HireCoach";
    using Reply = PurchaseResponse;

    std::string CoachId;

    template <class V> static void Fields(V& v) { v("Coach", &HireCoachRequest::CoachId); }
};

struct PurchaseClubRequest {
    static constexpr std::string_view Type = "PurchaseClub";
    using Reply = PurchaseResponse;

    ClubTypes ClubType = ClubTypes::England;

    template <class V> static void Fields(V& v) { v("ClubType", &PurchaseClubRequest::ClubType); }
};

/// Buys a product of the store with coins.
struct PurchaseProductRequest {
    static constexpr std::string_view Type = "PurchaseProduct";
    using Reply = PurchaseResponse;

    std::string ProductId;

    template <class V> static void Fields(V& v) { v("ProductId", &PurchaseProductRequest::ProductId); }
};

/// Always refused: energy is not for sale.
struct PurchaseEnergyRequest {
    static constexpr std::string_view Type = "PurchaseEnergy";
};

}  // namespace Networking::Messages
