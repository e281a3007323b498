#include "backend/account/GetUserData.h"

#include <algorithm>

#include "backend/account/LegacyTutorial.h"
#include "backend/messages/ProfileMessages.h"
#include "backend/requests/Backend.h"
#include "core/session/Grid.h"
#include "core/session/StoredProfile.h"
#include "core/util/SystemUtility.h"
#include "data/catalogue/GameData.h"
#include "data/rules/PlayerDataUtility.h"
#include "engine/base/Format.h"
#include "profile/controller/PlayerController.h"
#include "services/facebook/IFacebookService.h"
#include "services/social/ISocialService.h"

namespace Networking::Tasks {
namespace {

/// A pack is offered only while the player owns nothing that is in it.
bool CanBeOffered(const PlayerData& player, const Data::SpecialOfferInfo& offer) {
    const auto lacksRacket = [&](std::int32_t id) {
        const Data::RacketInfo* racket = GameConfig::GetRacket(id);
        return racket && !PlayerDataUtility::IsRacketPurchased(player, *racket);
    };
    const auto lacksClothes = [&](std::int32_t id) {
        const Data::EquipmentItemData* clothes = GameConfig::GetClothes(id);
        return clothes && !PlayerDataUtility::IsClothesPurchased(player, *clothes);
    };
    const Data::ProductInfo* product = Grid::Data().FindProduct(offer.ProductId);
    return product && std::ranges::all_of(product->Rackets, lacksRacket) &&
           std::ranges::all_of(product->Clothes, lacksClothes);
}

/// The server does not know these offers, so the game restores them itself. The first two belong to the first pack, the
/// next two to the second.
void RestoreElitePackOffer(PlayerData& player, std::int64_t serverTime) {
    const std::int32_t shown = player.Hints.ElitePackShowCount;
    const std::int64_t end = player.Hints.LastElitePackShowTime + GetUserData::ElitePackOfferDuration;
    if (shown < 1 || shown > 4 || serverTime >= end) return;

    player.SpecialOffers.push_back({shown <= 2 ? "specialelitepack1" : "specialelitepack2", end});
}

}  // namespace

engine::Routine GetUserData::Fetch() {
    const Messages::GetUserDataRequest message{.Device = Utilities::SystemUtility::DeviceName,
                                               .FacebookId = Grid::Facebook().CurrentUserId()};
    const auto request = Grid::Backend->SendRequest(message);
    co_await request;
    if (FailedWith(*request)) co_return;

    try {
        Complete(request->Data(), request->Response().ServerTime);
    } catch (const std::exception& exception) {
        const std::string subject =
            engine::Format("GetUserData for user {0} failed with exception", Session::StoredProfile::CachedLogin());
        const auto* ours = dynamic_cast<const engine::Exception*>(&exception);
        SetStatus(ErrorCode::InvalidResponseFormat, subject);
        Grid::BugReporter->SendAutoReport(
            subject, engine::Format("{0}\nResponse:\n{1}\nStack trace:\n{2}", exception.what(), request->RawResponse(),
                                    ours ? ours->Stack().Text() : ""));
    }
}

void GetUserData::Complete(Messages::GetUserDataResponse& response, std::int64_t serverTime) {
    PlayerData& player = *PlayerDataUtility::PostProcessUserData(response).UserData;
    LegacyTutorial::MergeInto(player);
    std::erase_if(player.SpecialOffers, [&](const auto& offer) { return !CanBeOffered(player, offer); });
    RestoreElitePackOffer(player, serverTime);
    PlayerDataUtility::RemoveIrrelevantDiscounts(player, serverTime);
    PlayerDataUtility::RemoveAllIrrelevantNewMarks(player);
    PlayerDataUtility::VerifyLevelUpStatistics(player, Grid::Backend->ServerTimestamp());

    Grid::BE->OnGetUserData(response);
    Grid::PLC->Region.IsLocalLeaderboardSupported = !player.RegionForLeaderboard.empty();
    Grid::Social().ReportEloRating(player.EloRating);
    SetCompleted(std::move(response));
}

}  // namespace Networking::Tasks
