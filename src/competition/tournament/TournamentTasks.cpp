#include "competition/tournament/TournamentTasks.h"

#include "backend/messages/MatchMessages.h"
#include "competition/league/FailureReport.h"
#include "competition/league/LeagueController.h"
#include "competition/tournament/Tournaments.h"
#include "data/catalogue/GameConfig.h"
#include "match/referee/MatchInfo.h"
#include "services/analytics/AnalyticsHelper.h"

namespace Player {

engine::Routine JoinTournamentTask::Perform() {
    const auto request = Send(Networking::Messages::CreateTournamentRequest{_tournament.Id});
    co_await request;
    if (FailedWith(*request)) co_return;

    try {
        Enter(*request);
    } catch (const NotEnoughCurrencyException& shortage) {
        SetStatus(Networking::ErrorCode::NotEnoughGold, shortage.what());
        Grid::BugReporter->SendReport(
            "Not enogh currency to join tournament",
            engine::Format("Client currency:\n{0}\n{1}", engine::ToJson(Profile().Currency), request->DumpBugInfo()),
            BugCategory::Bugs);
    } catch (const std::exception& exception) {
        SetStatus(Networking::ErrorCode::InvalidResponseFormat, exception.what());
        Grid::BugReporter->SendReport(
            engine::Format("CreateTournament failed with {0}", engine::TypeName(exception)),
            engine::Format("{0}\nStackTrace\n{1}", request->DumpBugInfo(), FailureReport::StackOf(exception)),
            BugCategory::Bugs);
    }
}

void JoinTournamentTask::Enter(Request& request) {
    Data::PlayerTournamentsData entry = Tournaments::ToTournamentData(request.Data().Tournament.value());
    const Data::TournamentScheduleRecord* joined = GameConfig::FindScheduledTournament(entry.CurrentTournament);
    if (!joined) {
        RejectUnknownTournament(request);
        return;
    }

    const std::int64_t time = request.Response().ServerTime;
    _controller.Pay(_tournament.Tournament->Price, time, "JoinTournament", joined->Id);
    Profile().Tournaments = std::move(entry);
    if (const std::int64_t period = _tournament.Tournament->Period; period > 0)
        Profile().Currency.NextTournamentTimes[_tournament.Id] = time + period;
    CompareWallets(request);
    SetCompleted();
    Utilities::AnalyticsHelper::TournamentStarted(*joined);

    // A player who has entered need not be told of the tournament any more.
    if (_tournament.StartTime > 0 && Profile().Hints.AnnouncedStartedTournaments.insert(_tournament.Id).second)
        _controller.SaveChangedHints();
}

void JoinTournamentTask::RejectUnknownTournament(const Request& request) {
    constexpr int Indent = 2;
    const std::string exchange =
        engine::Format("\"Request:\"{0},\n\"Response:\"{1}", request.Request().SerializeToDictionary().ToString(Indent),
                       request.RawResponse().ToString(Indent));
    SetStatus(Networking::ErrorCode::InvalidResponseFormat, exchange);
    Grid::BugReporter->SendAutoReport("JoinTournament. Invalid server resoponse", exchange);
}

void JoinTournamentTask::CompareWallets(Request& request) {
    const auto server = CurrencyOf(request);
    if (!server || *server == Profile().Currency) return;

    Grid::BugReporter->SendAutoReport(
        "CreateTournament out of sync",
        engine::Format("Client currency: {0}\nResponse: {1}{2}", engine::ToJson(Profile().Currency),
                       request.RawResponse(), request.DumpBugInfo()));
    _controller.ReplaceCurrency(*server);
}

engine::Routine UpdateTournamentTask::Perform() {
    _request = Send(Networking::Messages::GetTournamentRequest{});
    co_await _request;
    if (IsCompleted()) co_return;

    if (_request->ErrorCode() == Networking::ErrorCode::NoError && _request->Outcome() != _request->ErrorCode())
        Store({});  // if the server refuses, it knows of no entry
    if (FailedWith(*_request)) co_return;

    try {
        const auto& reply = _request->Response();
        Data::PlayerTournamentsData entry;
        if (reply.Data) entry = Tournaments::ToTournamentData(reply.Data->Tournament);
        if (entry.EndTime < reply.ServerTime) entry = {};
        Store(entry);
        SetCompleted(std::move(entry));
    } catch (const std::exception& exception) {
        SetStatus(Networking::ErrorCode::InvalidResponseFormat, exception.what());
        Grid::BugReporter->SendExceptionAutoReport("GetTournament", exception, "");
    }
}

void UpdateTournamentTask::Store(Data::PlayerTournamentsData entry) {
    Profile().Tournaments = std::move(entry);
    _controller.OnTournamentUpdated();
}

bool UpdateTournamentTask::Cancel() {
    if (IsCompleted()) return false;

    _request->TryCancel();
    SetCanceled();
    return true;
}

StartMatchTask::Request StartTournamentMatchTask::SendStart() {
    Grid::LGU->_fixture = _fixture;
    return Send(
        Networking::Messages::StartTournamentMatchRequest{_fixture->id, MatchInfo->SetsCount, MatchInfo->GamesCount});
}

}  // namespace Player
