#include "profile/tasks/PurchaseTasks.h"

#include "backend/files/FileManager.h"
#include "backend/messages/ProfileMessages.h"
#include "backend/messages/ShopMessages.h"
#include "core/runtime/IBugReportService.h"
#include "data/catalogue/CoachInfo.h"
#include "data/rules/PlayerDataUtility.h"
#include "profile/tasks/AppearanceTasks.h"
#include "services/analytics/AnalyticsHelper.h"
#include "services/analytics/FacebookUtility.h"

namespace {

std::optional<std::string> IdOf(const Data::DiscountInfo* discount) {
    return discount ? std::optional(discount->DiscountId) : std::nullopt;
}

/// `operation` also names the item: "Purchase racket 7".
void ReportFailure(std::string_view operation, const Networking::INetworkTask<>& task, std::string_view description) {
    Grid::BugReporter->SendAutoReport(engine::Format("{0} failed with {1}", operation, task.ErrorCode()), description);
}

void AnnounceRemovedMarks(PlayerController& controller) {
    controller.OnNewMarkRemoved();
    controller.SaveHintsData();
}

/// The server no longer knows the offer that the player wanted to use. From now on everybody sees the usual price.
void DropEndedOffers(PlayerController& controller, PlayerData& profile) {
    PlayerDataUtility::RemoveIrrelevantDiscounts(profile, PlayerController::ServerTime());
    AnnounceRemovedMarks(controller);
}

}  // namespace

engine::Routine PurchaseClothesTask::Perform() {
    const std::string operation = engine::Format("Purchase clothes {0}", _clothes.Id);
    const Data::Price price = PlayerDataUtility::GetActualPrice(Profile(), _clothes);
    Utilities::AnalyticsHelper::StartPurchasing(Profile(), _clothes);
    FileManager::ActiveOperation running(*this);
    const auto request = Send(Networking::Messages::PurchaseClothesRequest{
        _clothes.Id, IdOf(PlayerDataUtility::GetDiscount(Profile(), _clothes))});
    co_await request;

    running.End();
    if (FailedWith(*request) || !TryApply([&] { PlayerDataUtility::PurchaseClothes(Profile(), _clothes); })) {
        Utilities::AnalyticsHelper::PurchaseFailed(Profile(), _clothes, ErrorCode());
        if (ErrorCode() == Networking::ErrorCode::UnknownDiscount) DropEndedOffers(_controller, Profile());
        ReportFailure(operation, *this, request->DumpBugInfo());
        co_return;
    }
    Utilities::AnalyticsHelper::PurchaseClothes(Profile(), _clothes);

    _controller.CheckCurrency(CurrencyOf(*request), operation + " out of sync", "Price", _clothes.Price.ToString());
    if (PlayerDataUtility::RemoveIrrelevantNewMarksForClothes(Profile())) AnnounceRemovedMarks(_controller);
    _controller.RemoveSpecialOfferWithItem(_clothes);
    _controller.OnCoinsChanged(price.Currency);
    _controller.OnClothesPurchased(_clothes);
    SetCompleted();
}

engine::Routine PurchaseRacketTask::Perform() {
    const std::string operation = engine::Format("Purchase racket {0}", _racket.ID);
    const Data::Price price = PlayerDataUtility::GetActualPrice(Profile(), _racket);
    Utilities::AnalyticsHelper::StartPurchasing(Profile(), _racket);
    FileManager::ActiveOperation running(*this);
    const auto purchase = Send(Networking::Messages::PurchaseRacketRequest{
        _racket.ID, IdOf(PlayerDataUtility::GetDiscount(Profile(), _racket))});
    co_await purchase;

    std::string reason;
    const auto keepReason = [&](const std::exception& exception) { reason = std::string(exception.what()) + "\n"; };
    if (FailedWith(*purchase) ||
        !TryApply([&] { PlayerDataUtility::PurchaseRacket(Profile(), _racket); }, keepReason)) {
        running.End();
        Utilities::AnalyticsHelper::PurchaseFailed(Profile(), _racket, ErrorCode());
        if (ErrorCode() == Networking::ErrorCode::UnknownDiscount) DropEndedOffers(_controller, Profile());
        ReportFailure(operation, *this, reason + purchase->DumpBugInfo());
        co_return;
    }
    Utilities::AnalyticsHelper::PurchaseRacket(Profile(), _racket);

    if (PlayerDataUtility::RemoveIrrelevantNewMarksForRackets(Profile())) AnnounceRemovedMarks(_controller);
    _controller.RemoveSpecialOfferWithItem(_racket);
    _controller.CheckCurrency(CurrencyOf(*purchase), operation + " out of sync", "Price", _racket.Price.ToString());
    const auto equip = Send(Networking::Messages::EquipRacketRequest{_racket.ID});
    co_await equip;

    running.End();
    const bool isEquipped = !FailedWith(*equip);
    if (isEquipped) {
        EquipRacketTask::PutIntoProfile(Profile(), _racket);
        EquipRacketTask::PutIntoHand(_controller, _racket);
    } else {
        ReportFailure(engine::Format("Equip racket {0}", _racket.ID), *this, equip->DumpBugInfo());
    }
    _controller.OnCoinsChanged(price.Currency);
    _controller.OnRacketPurchased(_racket);
    if (!isEquipped) co_return;

    _controller.OnRackedEquipped(_racket);
    SetCompleted();
}

engine::Routine HireCoachTask::Perform() {
    Utilities::AnalyticsHelper::StartPurchasing(_coach);
    const auto request = Send(Networking::Messages::HireCoachRequest{_coach.Id});
    co_await request;

    const auto hire = [&] {
        PlayerDataUtility::Pay(Profile(), _coach.HireCost, _controller.ServerTime());
        Profile().Inventory.AddHiredCoach(_coach.Id);
        FacebookUtility::LogHireCoach(_coach);
    };
    if (FailedWith(*request) || !TryApply(hire)) {
        Utilities::AnalyticsHelper::PurchaseFailed(_coach, ErrorCode());
        const bool wasAnswered = request->ErrorCode() == Networking::ErrorCode::NoError;
        if (wasAnswered) ReportFailure("Hire coach " + _coach.Id, *this, request->DumpBugInfo());
        co_return;
    }

    _controller.OnGoldCoinsCountChanged();
    if (_coach.HireCost.Currency == Data::CurrencyType::PremiumCoins) _controller.OnPremiumCoinsCountChanged();
    _controller.OnCoachHired(_coach);
    _controller.CheckCurrency(CurrencyOf(*request), engine::Format("Hire Coach {0} out of sync", _coach.Id), "Price",
                              _coach.HireCost.ToString());
    SetCompleted();
}
