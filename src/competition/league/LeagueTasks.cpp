#include "competition/league/LeagueTasks.h"

#include "backend/messages/CompetitionMessages.h"
#include "competition/league/FailureReport.h"
#include "competition/league/LeagueController.h"
#include "core/runtime/AutobugAssertation.h"
#include "data/catalogue/GameConfig.h"
#include "services/analytics/AnalyticsHelper.h"

engine::Routine GetLeagueInfoTask::Fetch() {
    if (_controller._schedule.BeginFetch(PlayerController::ServerTime())) {
        SetCompleted();
        LeagueController::LeagueUpdated.Raise({_controller.League, ""});
        co_return;
    }

    const auto player = Grid::PLC->PlayerData;
    const auto request = Grid::Backend->SendRequest(Networking::Messages::GetLeagueInfoRequest{});
    co_await request;
    if (player != Grid::PLC->PlayerData) {
        SetCanceled();  // somebody else has logged in, and has asked for their own league
        co_return;
    }

    _controller._schedule.OnReply(PlayerController::ServerTime());
    if (FailedWith(*request)) {
        AnnounceFailure();
        co_return;
    }
    try {
        _controller.SetLeagueDataFromData(LeagueController::OnProcessLeagueInfo(request->Data()));
        AutobugAssertation::IsNotNull(_controller.League, "league != null");
        SetCompleted();
    } catch (const std::exception& exception) {
        constexpr std::string_view Subject = "GetLeagueInfo failed with exception";
        SetStatus(Networking::ErrorCode::InvalidResponseFormat, Subject);
        AnnounceFailure();
        Grid::BugReporter->SendReport(Subject, FailureReport::OfLeagueReply(exception, *request), BugCategory::Bugs);
    }
}

void GetLeagueInfoTask::AnnounceFailure() {
    _controller._schedule.Expire();
    LeagueController::LeagueUpdated.Raise({nullptr, ErrorMessage()});
}

engine::Routine ResetLeagueTask::Perform() {
    const auto request = Send(Networking::Messages::ResetLeagueRequest{});
    co_await request;
    if (FailedWith(*request)) co_return;

    try {
        _controller.Pay(GameConfig::ResetLeaguePrice, request->Response().ServerTime, "ResetLeague");
        if (Grid::LGU->League) Utilities::AnalyticsHelper::ResetLeague(*Grid::LGU->League);
        Grid::LGU->SetLeagueDataFromData(LeagueController::OnProcessLeagueInfo(request->Data().League.value()));
        SetCompleted();
    } catch (const NotEnoughCurrencyException& shortage) {
        SetStatus(Networking::ErrorCode::NotEnoughGold, shortage.what());
    } catch (const std::exception& exception) {
        SetStatus(Networking::ErrorCode::InvalidResponseFormat, exception.what());
        Grid::BugReporter->SendReport("ResetLeagueTask failed with exception",
                                      FailureReport::OfLeagueReply(exception, *request), BugCategory::Bugs);
    }
}
