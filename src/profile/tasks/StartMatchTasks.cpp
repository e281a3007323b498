/*
 * Starts a match on the server and then pays for it in the local wallet. StartMatchTask holds the
 * common course, and the derived tasks supply the request through SendStart. A match is paid for
 * only after a successful reply, and the wallet is then compared with the server's, which wins if
 * they differ.
 */
#include "profile/tasks/StartMatchTasks.h"

#include "backend/messages/MatchMessages.h"
#include "competition/league/LeagueController.h"
#include "core/runtime/IBugReportService.h"
#include "engine/base/ArgumentException.h"
#include "match/referee/MatchInfo.h"

StartMatchTask::StartMatchTask(PlayerController& controller, std::shared_ptr<::MatchInfo> matchInfo)
    : ProfileTask(controller), MatchInfo(std::move(matchInfo)) {
    // Tests the member, not the parameter, which is empty after the move.
    if (!MatchInfo) throw engine::ArgumentException("matchInfo", "There is no match to start");
}

void StartMatchTask::Restart() {
    // The old status must go before the new start. Perform then runs from the beginning and sends
    // a new request.
    ResetStatus();
    Start();
}

engine::Routine StartMatchTask::Perform() {
    const Request request = SendStart();
    co_await request;
    if (FailedWith(*request)) co_return;

    const auto pay = [&] {
        // Derived tasks see the reply first; if they throw, nothing has been paid yet.
        OnAccepted(request->RawResponse()["Data"]);
        const Data::Price price = _controller.PayForMatch(*MatchInfo, request->Response().ServerTime);
        const auto server = CurrencyOf(*request);
        if (!server || CheckCurrency(*server)) return;

        // Reported before the replacement, so that the details still show the client's own wallet.
        Grid::BugReporter->SendAutoReport(engine::Format("{0} out of sync", request->Request().Type()),
                                          Details(*request, price));
        _controller.ReplaceCurrency(*server);
    };
    const auto report = [&](const std::exception& exception) {
        // Only a shortage of currency carries a price; for other exceptions the cast gives null
        // and the details leave the price out.
        const auto* shortage = dynamic_cast<const NotEnoughCurrencyException*>(&exception);
        Grid::BugReporter->SendExceptionAutoReport(
            ReportSubject(), exception, Details(*request, shortage ? std::optional(shortage->Price) : std::nullopt));
    };
    // When the payment throws, it is reported and the task does not complete.
    if (TryApply(pay, report)) SetCompleted();
}

std::string StartMatchTask::Details(const Networking::IRequestTask<>& request, std::optional<Data::Price> price) const {
    return (price ? engine::Format("\nPrice: {0}", *price) : "") +
           engine::Format("\nClient Currency:\n{0}\nRequest:\n{1}\nResponse:\n{2}\nClient time: {3}",
                          engine::ToJson(Profile().Currency), request.Request().SerializeToDictionary(),
                          request.RawResponse(), request.Request().ServerTime);
}

StartMatchTask::Request StartFixtureTask::SendStart() {
    return Send(Networking::Messages::StartFixtureRequest{_fixtureId, MatchInfo->SetsCount, MatchInfo->GamesCount});
}

StartMatchTask::Request StartFriendlyMatchTask::SendStart() {
    // Set before the request is sent, so the fixture is in place even if the request fails; a
    // restart sets it again.
    Grid::LGU->_fixture =
        LeagueFixtures::Between(MatchInfo->PlayerData->ID, MatchInfo->OpponentData->ID, MatchTypes::Friendly);
    return Send(Networking::Messages::StartFriendlyMatchRequest{MatchInfo->SetsCount, MatchInfo->GamesCount});
}

StartMatchTask::Request StartTrainingTask::SendStart() {
    return Send(Networking::Messages::StartTrainingRequest::For(*MatchInfo));
}
