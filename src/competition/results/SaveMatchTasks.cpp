#include "competition/results/SaveMatchTasks.h"

#include "backend/tasks/NetworkErrors.h"
#include "competition/league/LeagueController.h"
#include "core/runtime/AutobugAssertation.h"
#include "data/catalogue/GameConfig.h"
#include "data/rules/Competitions.h"
#include "data/rules/PostProcessing.h"
#include "match/referee/statistics/MatchStatisticsData.h"
#include "match/referee/statistics/MatchTelemetry.h"
#include "services/analytics/AnalyticsHelper.h"
#include "services/analytics/FacebookUtility.h"

SaveMatchTask::SaveMatchTask(PlayerController& controller, MatchEndEventArgs args)
    : ProfileTask(controller), _args(std::move(args)) {
    _args.GameplayRecord = nullptr;  // the recording takes megabytes, and is not needed for saving
}

void SaveMatchTask::StartAgain() {
    if (!IsCompleted()) {
        const std::string message = "Retry to start operation that is not complete yet is not allowed";
        Grid::BugReporter->SendAutoReport(message);
        throw engine::Exception(message);
    }
    ResetStatus();
    Start();
}

const MatchOutcome& SaveMatchTask::Outcome() const {
    return *_args.Statistics;
}

void SaveMatchTask::TakeStatistics(const Reply& reply) const {
    if (!reply.PlayerStats) return;

    Profile().Statistics = *reply.PlayerStats;
    PlayerDataUtility::PostProcessPlayerStats(Profile());
}

void SaveMatchTask::MarkSaved() const {
    _args.MatchInfo->IsSaved = true;
    LeftMatch::Forget(*_args.MatchInfo, Fixture());
    _controller.AchievementController.BookProgress();  // the server may not have been reachable during the match
}

engine::Routine SavePlayedFixtureTask::Perform() {
    Fixture().status = FixtureState::Played;
    const auto request = Send(Networking::Messages::SavePlayedFixtureRequest(Fixture(), Outcome()));
    co_await request;
    if (FailedWith(*request)) co_return;

    Reply& reply = request->Data();
    MatchTelemetry::LogMatch(_args, &reply);
    MatchResults::UpdateEloRating(reply, *_args.MatchInfo, Outcome());
    TakeStatistics(reply);
    MarkSaved();
    UpdateLeague(*request);
    FacebookUtility::LogCompleteLeagueMatch(Profile().Statistics.LeagueMatchesPlayed, _args);
    Utilities::AnalyticsHelper::SavePlayedMatch(_args, Profile().Statistics, /*isFirstTimeChallenge*/ false);
    SetCompleted(std::move(reply));
}

void SavePlayedFixtureTask::UpdateLeague(Networking::IRequestTask<Reply>& request) const {
    const auto league = Grid::LGU->League;
    if (!league) return;

    // If the league was fetched during the match, it has another copy of this fixture, without the result.
    if (const auto listed = league->FindFixture(Fixture().id); listed && listed != _args.Fixture) *listed = Fixture();
    league->BuildLeaderboard(Profile().ID);
    Grid::LGU->ExpireLeague();  // its rows do not count the match yet
    if (league->Type != LeagueType::Sprint) return;

    if (!Grid::LGU->NextFixture()) Grid::LGU->RequestLeagueDataUpdate(/*clearCache*/ true);
    // The server's wallet then already contains the season's reward, which has yet to be shown to the player.
    const auto isLeagueEnd = [](const engine::Json& message) { return message["Type"] == engine::Json("LeagueEnd"); };
    if (std::ranges::any_of(request.Response().RawMessages, isLeagueEnd)) request.Data().Currency.reset();
}

engine::Routine SaveTournamentMatchTask::Perform() {
    MarkRoundPlayed();
    const auto request = Send(Networking::Messages::SavePlayedTournamentRequest(Fixture(), Outcome()));
    co_await request;
    if (FailedWith(*request)) co_return;

    Reply& reply = request->Data();
    MatchResults::UpdateEloRating(reply, *_args.MatchInfo, Outcome());
    TakeStatistics(reply);
    MarkSaved();
    MatchTelemetry::LogMatch(_args);
    Utilities::AnalyticsHelper::SavePlayedMatch(_args, Profile().Statistics, /*isFirstTimeChallenge*/ true);

    const auto refresh = _controller.UpdateTournamentAsync();
    co_await refresh;
    if (FailedWith(*refresh)) co_return;

    // As at the end of a league, the server's wallet already contains a reward that has yet to be shown to the player.
    if (!PlayerDataUtility::IsJoinedTournament(Profile())) reply.Currency.reset();
    SetCompleted(std::move(reply));
}

void SaveTournamentMatchTask::MarkRoundPlayed() const {
    Fixture().status = FixtureState::Played;
    for (LeagueFixtures& round : Profile().Tournaments.Fixtures) {
        if (round.id == Fixture().id) round = Fixture();
    }
}

engine::Routine SavePlayedQuickTask::Perform() {
    const auto request =
        Send(Networking::Messages::SaveQuickMatchRequest(_args.MatchInfo->OpponentData->ID, Outcome()));
    co_await request;
    if (FailedWith(*request)) co_return;

    Reply& reply = request->Data();
    MatchTelemetry::LogMatch(_args, &reply);
    MatchResults::UpdateEloRating(reply, *_args.MatchInfo, Outcome());
    TakeStatistics(reply);
    MarkSaved();
    Utilities::AnalyticsHelper::SavePlayedMatch(_args, Profile().Statistics, /*isFirstTimeChallenge*/ false);
    SetCompleted(std::move(reply));
}

engine::Routine SavePlayedFriendlyTask::Perform() {
    const auto request = Send(Networking::Messages::SavePlayedFriendlyRequest(Outcome()));
    co_await request;
    if (FailedWith(*request)) co_return;

    MarkSaved();
    MatchTelemetry::LogMatch(_args);
    ++Profile().Statistics.FriendlyMatchesPlayed;

    Reply reply = request->Response().Data.value_or(Reply{});
    if (!reply.PlayerStats) reply.PlayerStats = Profile().Statistics;
    Utilities::AnalyticsHelper::SavePlayedMatch(_args, *reply.PlayerStats, /*isFirstTimeChallenge*/ false);
    SetCompleted(std::move(reply));
}

engine::Routine SavePlayedTrainingTask::Perform() {
    const MatchInfo& match = *_args.MatchInfo;
    const auto request = Send(Networking::Messages::SavePlayedTrainingRequest(engine::EnumName(match.TrainingType),
                                                                              Outcome(), match.IsFirstTutorialMatch));
    co_await request;
    if (FailedWith(*request)) co_return;

    Reply& reply = request->Data();
    MatchTelemetry::LogMatch(_args, &reply);
    TakeStatistics(reply);
    MarkSaved();
    FacebookUtility::LogCompleteTrainingMatch(Profile().Statistics.TrainingMatchesPlayed, _args);
    Utilities::AnalyticsHelper::SavePlayedMatch(_args, Profile().Statistics, /*isFirstTimeChallenge*/ false);
    SetCompleted(std::move(reply));
}

engine::Routine SavePlayedChallengeTask::Perform() {
    const TutorialType type = _args.MatchInfo->TutorialType;
    const Data::TrainingChallengeInfo* challenge = GameConfig::GetTrainingChallenge(type);
    AutobugAssertation::IsNotNull(challenge, "challenge != null");
    const bool isFirstTime = !PlayerDataUtility::IsChallengeCompleted(Profile(), *challenge);
    if (!isFirstTime || _args.IsForceStop) {
        Utilities::AnalyticsHelper::SavePlayedMatch(_args, Profile().Statistics, isFirstTime);
        SetCompleted();
        co_return;
    }

    const auto request = Send(Networking::Messages::SavePlayedChallengeRequest{type});
    co_await request;
    if (FailedWith(*request)) co_return;

    PlayerDataUtility::MarkChallengeCompleted(Profile(), *challenge, request->Response().ServerTime);
    MarkSaved();
    MatchTelemetry::LogMatch(_args);
    Utilities::AnalyticsHelper::SavePlayedMatch(_args, Profile().Statistics, isFirstTime);
    SetCompleted(Reply{.PlayerStats = Profile().Statistics});
}

engine::Routine SaveServerFixtureTask::Perform() {
    constexpr int mostRepeats = 5;
    constexpr double pause = 10;  // real seconds

    // A player would be asked whether to try again. The worker has nobody to ask, so it repeats the request itself.
    auto request = Send(Networking::Messages::SavePlayedFixtureRequest(Fixture(), Outcome()));
    co_await request;
    for (int repeats = 0; repeats < mostRepeats && Networking::IsOutOfReach(request->ErrorCode()); ++repeats) {
        co_await engine::RealSeconds{pause};
        request = Grid::Backend->SendRequest<Reply>(request->Request());
        co_await request;
    }
    if (FailedWith(*request)) co_return;

    MatchTelemetry::LogMatch(_args, &request->Data());
    Fixture().status = FixtureState::Played;
    MarkSaved();
    SetCompleted(std::move(request->Data()));
}
