#include "competition/quickmatch/QuickMatchTasks.h"

#include "backend/messages/MatchMessages.h"
#include "backend/requests/ManualDelayRequestTask.h"
#include "competition/league/FailureReport.h"
#include "competition/league/LeagueController.h"
#include "data/rules/PostProcessing.h"
#include "engine/math/Random.h"
#include "match/referee/MatchInfo.h"

engine::Routine FindQuickMatchOpponentTask::Search() {
    using namespace Networking;
    _request = ManualDelayRequestTask<Messages::GetQuickOpponentsResponse>::Start(
        Grid::Backend->SendRequest(Messages::GetQuickOpponentsRequest{}, RequestStrategy::Silent),
        engine::Random::Cosmetic.Range(MinSearchTime, MaxSearchTime));
    co_await _request;
    if (FailedWith(*_request)) co_return;

    if (const auto& found = _request->Response().Data; found && !found->Opponents.empty()) {
        Accept(found->Opponents.front());
    } else {
        SetStatus(Networking::ErrorCode::InvalidResponseFormat, "Server response doesn't contain opponents list");
        Grid::BugReporter->SendAutoReport(
            "QuickMatch opponent not found",
            engine::Format("QuickMatch opponent not found: {0}", _request->RawResponse()));
    }
}

void FindQuickMatchOpponentTask::Accept(Networking::Messages::GetUserDataResponse opponent) {
    try {
        PlayerDataUtility::PostProcessUserData(opponent);
        SetCompleted(std::move(opponent));
    } catch (const std::exception& exception) {
        SetStatus(Networking::ErrorCode::InvalidResponseFormat, "Exception was thrown while handling response");
        Grid::BugReporter->SendReport("FindQuickMatchOpponent failed with exception",
                                      engine::Format("Response:{0}\nStack trace:\n{1}\n", _request->RawResponse(),
                                                     FailureReport::StackOf(exception)),
                                      BugCategory::Bugs);
    }
}

bool FindQuickMatchOpponentTask::Cancel() {
    if (IsCompleted()) return !IsCanceled();

    _request->TryCancel();
    SetCanceled();
    return true;
}

StartQuickMatchTask::StartQuickMatchTask(PlayerController& controller, std::shared_ptr<::MatchInfo> matchInfo)
    : StartMatchTask(controller, std::move(matchInfo)),
      _fixture(LeagueFixtures::Between(Profile().ID, MatchInfo->OpponentData->ID, MatchTypes::Quick)) {}

StartMatchTask::Request StartQuickMatchTask::SendStart() {
    using namespace Networking;
    Grid::LGU->_fixture = _fixture;
    const Messages::StartQuickMatchRequest start{MatchInfo->SetsCount, MatchInfo->GamesCount, _fixture->playerID_1,
                                                 MatchInfo->ForAds};
    return Grid::Backend->SendRequest<Messages::PurchaseResponse>(RequestMessage(start));
}

void StartQuickMatchTask::OnAccepted(const engine::Json& data) {
    Networking::Messages::StartQuickMatchResponse reply;
    engine::ReadJson(data, reply);
    _fixture->id = reply.FixtureId;
}

bool StartQuickMatchTask::CheckCurrency(const Data::PlayerCurrency& serverCurrency) const {
    const Data::PlayerCurrency& own = Profile().Currency;
    return own == serverCurrency && own.QuickMatchEnergy == serverCurrency.QuickMatchEnergy &&
           own.NextQuickMatchEnergyRestoreTime == serverCurrency.NextQuickMatchEnergyRestoreTime;
}
