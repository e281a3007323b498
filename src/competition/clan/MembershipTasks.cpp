#include "competition/clan/MembershipTasks.h"

#include "backend/messages/ProfileMessages.h"
#include "competition/clan/ClanController.h"
#include "competition/league/FailureReport.h"
#include "core/diagnostics/BackendLog.h"
#include "data/rules/Clans.h"
#include "data/rules/ProfileQueries.h"
#include "engine/base/Strings.h"
#include "services/analytics/AnalyticsHelper.h"
#include "services/analytics/FacebookUtility.h"

CreateClanTask::CreateClanTask(PlayerController& controller, std::string_view name, std::string description,
                               std::int32_t minRating)
    : ClanTask(controller), _creation{std::string(engine::Trim(name)), std::move(description), minRating} {}

engine::Routine CreateClanTask::Perform() {
    if (!PlayerDataUtility::IsValidClanName(_creation.Name)) {
        SetStatus(Networking::ErrorCode::BadClanName, "Invalid clan name");
        co_return;
    }

    const auto request = Send(_creation);
    co_await request;
    PunishBadWords(*request);
    if (FailedWith(*request)) co_return;

    const auto clan = std::make_shared<Data::ClanInfo>(std::move(request->Data()));
    Player::ClanController::PostProcessClanInfo(*clan);
    const auto found = [&] {
        PlayerDataUtility::Pay(Profile(), GameConfig::CreateClanPrice, PlayerController::ServerTime());
        PlayerDataUtility::SetClan(Profile(), *clan);
        Profile().Clan.Role = Data::ClanRole::Leader;
    };
    const auto report = [](const std::exception& exception) {
        Grid::BugReporter->SendExceptionAutoReport("CreateClanTask", exception, "");
    };
    if (!TryApply(found, report)) co_return;

    _controller.OnPremiumCoinsCountChanged();
    SetCompleted(clan);
    BackendLog::Send(LogEvent::clan, "Create");
    FacebookUtility::LogCreateClan();
    Utilities::AnalyticsHelper::SpendCredits("CreateClan", "", GameConfig::CreateClanPrice);
    Grid::CC().CachedMembers.clear();
    _controller.OnClanChanged(clan.get());
}

engine::Routine JoinClanTask::Perform() {
    if (!_controller.IsLocationPurchased(LocationOf(*_clan))) co_await BuyLocation();
    if (IsCompleted()) co_return;

    const auto request = Send(Networking::Messages::JoinClanRequest{_clan->Id});
    co_await request;
    if (request->ErrorCode() != Networking::ErrorCode::NoError) {
        FailedWith(*request);
        co_return;
    }
    // The screens have only one code for every refusal to join.
    if (request->Outcome() != Networking::ErrorCode::NoError ||
        request->Data().Status == Data::ClanMembershipRequestStatus::Declained) {
        SetStatus(Networking::ErrorCode::UnknownError, request->OutcomeMessage());
        co_return;
    }

    Data::ClanMembershipRequest& answer = request->Data();
    answer.PlayerId = Profile().ID;
    answer.Status = Data::ClanMembershipRequestStatus::Accepted;
    PlayerDataUtility::SetClan(Profile(), *_clan);
    Profile().Clan.Role = Data::ClanRole::Member;
    BackendLog::Send(LogEvent::clan, "Join");
    FacebookUtility::LogJoinClan();

    co_await Grid::CC().LoadMembersOf(_clan);
    SetCompleted(answer);
    _controller.OnClanChanged(_clan.get());
}

engine::Routine JoinClanTask::BuyLocation() {
    const Data::LocationInfo& location = LocationOf(*_clan);
    Utilities::AnalyticsHelper::StartPurchasing(location);
    const auto purchase = Send(Networking::Messages::PurchaseClubRequest{location.Type});
    co_await purchase;
    if (FailedWith(*purchase)) {
        ReportFailedPurchase(location, *purchase);
        co_return;
    }
    TryApply([&] { TakeLocation(location, *purchase); },
             [&](const std::exception& exception) {
                 Utilities::AnalyticsHelper::PurchaseFailed(location, ErrorCode());
                 Grid::BugReporter->SendExceptionAutoReport("JoinClan.Purchase", exception, "");
             });
}

engine::Routine LeaveClanTask::Perform() {
    const auto request = Send(Networking::Messages::LeaveClanRequest{});
    co_await request;
    if (FailedWith(*request)) co_return;

    PlayerDataUtility::SetClan(Profile(), std::nullopt);
    SetCompleted();
    BackendLog::Send(LogEvent::clan, "Cleave");
    FacebookUtility::LogLeaveClan();
    Grid::CC().CachedMembers.clear();
    _controller.OnClanChanged(nullptr);
}

engine::Routine PurchaeClanPlaceTask::Perform() {
    if (_join && !_controller.IsLocationPurchased(LocationOf(*_clan))) co_await BuyLocation();
    if (IsCompleted()) co_return;

    // Does not join: that is a request of its own.
    const auto request =
        Send(Networking::Messages::ExpandClanRequest{_clan->Id, _clan->MaxMembersCount + 1, /*Join*/ false});
    co_await request;
    if (FailedWith(*request)) co_return;

    try {
        AddPlace(request->Response().ServerTime);
        if (!_join) BecomeSponsor();
    } catch (const std::exception& exception) {
        SetStatus(Networking::ErrorCode::UnknownError, exception.what());
        Grid::BugReporter->SendAutoReport("ExpandClan failed with exception",
                                          FailureReport::OfClanReply(exception, *request));
        co_return;
    }

    if (_join) {
        const auto join = _controller.JoinClanAsync(_clan);
        co_await join;
        if (FailedWith(*join)) co_return;
    }
    SetCompleted();
}

engine::Routine PurchaeClanPlaceTask::BuyLocation() {
    const auto purchase = Send(Networking::Messages::PurchaseClubRequest{_clan->Location});
    co_await purchase;
    if (FailedWith(*purchase)) co_return;

    try {
        TakeLocation(LocationOf(*_clan), *purchase);
    } catch (const std::exception& exception) {
        SetStatus(Networking::ErrorCode::UnknownError, exception.what());
        Grid::BugReporter->SendAutoReport("ExpandClan.PurchaseLocation failed with exception",
                                          FailureReport::OfClanReply(exception, *purchase));
    }
}

void PurchaeClanPlaceTask::AddPlace(std::int64_t time) {
    const Data::Price price = PlayerDataUtility::GetExpandClanPrice(Profile(), *_clan);
    ++_clan->MaxMembersCount;
    ShareWithProfile(*_clan);
    _controller.Pay(price, time, "ExpandClan");
}

void PurchaeClanPlaceTask::BecomeSponsor() {
    for (Data::ClanMemberSummary& member : _clan->Members) {
        if (member.PlayerId == Profile().ID) member.IsSponsor = true;
    }
    ShareWithProfile(*_clan);
    _controller.OnClanRoleChanged();
}

engine::Routine ChangeLocationTask::Perform() {
    if (!_controller.IsLocationPurchased(_location)) co_await BuyLocation();
    if (IsCompleted()) co_return;

    const ClubTypes before = std::exchange(Profile().PlayerClubParams.ClubType, _location.Type);
    if (before != _location.Type) {
        const auto request = Send(Networking::Messages::SetClubRequest{_location.Type});
        co_await request;

        // Undone only if the server has refused: a request without an answer may have been carried out.
        if (request->Response().Status != Networking::ResponseStatus::Ok &&
            request->ErrorCode() == Networking::ErrorCode::NoError) {
            Profile().PlayerClubParams.ClubType = before;
        }
        if (FailedWith(*request)) co_return;
    }
    SetCompleted();
}

engine::Routine ChangeLocationTask::BuyLocation() {
    Utilities::AnalyticsHelper::StartPurchasing(_location);
    const auto purchase = Send(Networking::Messages::PurchaseClubRequest{_location.Type});
    co_await purchase;
    try {
        if (!FailedWith(*purchase)) {
            TakeLocation(_location, *purchase);
            _controller.OnLocationPurchased(_location);
            _controller.OnLocationChanged(_location);
            _controller.CheckCurrency(CurrencyOf(*purchase),
                                      engine::Format("PurchaseClub {0} out of sync", _location.Type), "Price",
                                      engine::Format("{0}", _location.Price));
        }
    } catch (const std::exception& exception) {
        SetStatus(Networking::ErrorCode::UnknownError, exception.what());
    }
    if (IsFaulted()) ReportFailedPurchase(_location, *purchase);
}
