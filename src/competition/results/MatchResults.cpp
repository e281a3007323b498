#include "competition/results/MatchResults.h"

#include "ai/learning/PluginAI.h"
#include "competition/league/LeagueController.h"
#include "competition/results/SaveMatchTasks.h"
#include "core/diagnostics/BackendLog.h"
#include "match/character/model/Character.h"
#include "match/referee/CharactersManager.h"
#include "match/referee/statistics/MatchStatisticsData.h"
#include "match/referee/statistics/MatchTelemetry.h"
#include "ui/screens/match/MatchWindow.h"
#include "ui/screens/results/LessonResultWindows.h"
#include "ui/screens/results/MatchResultWindow.h"

namespace MatchResults {
namespace {

template <class Task> SaveTask StartSave(const MatchEndEventArgs& args) {
    return Networking::StartTask<Task>(*Grid::PLC, args);
}

SaveTask ShowResult(const MatchEndEventArgs& args, SaveTask save) {
    MatchResultWindow::Show(args, save);
    return save;
}

SaveTask EndFreePractice(const MatchEndEventArgs& args) {
    MatchTelemetry::LogMatch(args);
    MatchWindow::ConfirmResult(args);
    return nullptr;
}

SaveTask EndLesson(const MatchEndEventArgs& args) {
    if (args.MatchInfo->TutorialType != TutorialType::Common) {
        const SaveTask save = StartSave<SavePlayedChallengeTask>(args);
        ChallengeMatchResultWindow::Show(args, save);
        return save;
    }
    if (args.MatchInfo->IsFirstTutorialMatch) return ShowResult(args, StartSave<SavePlayedTrainingTask>(args));

    MatchTelemetry::LogMatch(args);
    return ShowResult(args, nullptr);
}

engine::Routine UploadAfter(SaveTask save, MatchFiles::Recording recording, MatchFiles* files) {
    co_await save;
    if (!save->HasSucceeded()) {
        BackendLog::SendMod(LogEvent::server, "EndMatch", save->ErrorMessage());
        co_return;
    }
    const LeagueFixtures& fixture = *recording.Fixture;
    BackendLog::Send(LogEvent::server, "EndMatch", engine::Format("{0} : {1}", fixture.score_0, fixture.score_1));
    co_await files->SaveServerFiles(std::move(recording));
}

/// Also uploads the files: the server's worker has no window that would start that.
SaveTask EndServerMatch(const MatchEndEventArgs& args, MatchFiles& files) {
    if (args.IsMatchTimeLimitReached) Grid::BugReporter->SendAutoReport("Match Time Limit Reached");

    const SaveTask save = StartSave<SaveServerFixtureTask>(args);
    Grid::LGU->Start(
        UploadAfter(save, {args.GameplayRecord, args.Fixture, args.HighlightScore, args.IsDevCompleted}, &files));
    return save;
}

}  // namespace

SaveTask SaveAndShow(const MatchEndEventArgs& args, MatchFiles& files) {
    args.Fixture->score_0 = args.Score.BottomPlayerScore();
    args.Fixture->score_1 = args.Score.TopPlayerScore();
    BackendLog::SendMod(LogEvent::AIProfile, args.BottomCharacter->PluginAI->GetProfilerString());
    if (!args.IsReplay()) args.Fixture->Stats = *args.Statistics;

    switch (args.MatchType()) {
        case MatchTypes::League: return ShowResult(args, StartSave<SavePlayedFixtureTask>(args));
        case MatchTypes::Tournament: return ShowResult(args, StartSave<SaveTournamentMatchTask>(args));
        case MatchTypes::Quick: return ShowResult(args, StartSave<SavePlayedQuickTask>(args));
        case MatchTypes::Training: return ShowResult(args, StartSave<SavePlayedTrainingTask>(args));
        case MatchTypes::Friendly:
        case MatchTypes::Developer: return ShowResult(args, StartSave<SavePlayedFriendlyTask>(args));
        case MatchTypes::Tutorial: return EndLesson(args);
        case MatchTypes::Free: return EndFreePractice(args);
        case MatchTypes::Server: return EndServerMatch(args, files);
        case MatchTypes::Replay: Grid::CHM->SetAfterMatchState(); return ShowResult(args, nullptr);
        case MatchTypes::None: break;
    }
    throw engine::Exception(engine::Format("Unsupported match type{0}", args.MatchType()));
}

void UpdateEloRating(Networking::Messages::SaveMatchResponse& responseData, const MatchInfo& matchInfo,
                     const MatchOutcome& statistics) {
    const auto fillIn = [&](std::int32_t& rating, std::string_view subject) {
        if (rating != 0) return;

        rating = Grid::PLC->EloRating();
        Grid::BugReporter->SendAutoReport(engine::Format(subject, matchInfo.Type),
                                          engine::Format("Client Elo:{0}", rating));
    };
    fillIn(responseData.OldEloRating, "Old Elo is 0! Match: {0}");
    fillIn(responseData.EloRating, "New Elo is 0! Match: {0}");

    const std::int32_t before = responseData.OldEloRating, after = responseData.EloRating;
    const bool hasWon = statistics.WinSide() == PlayerCourtSides::BottomPlayer;
    if (hasWon ? after <= before : after >= before) {
        const auto subject = hasWon ? "Rating not increased when win: {0}" : "Rating not decreased when lose: {0}";
        Grid::BugReporter->SendAutoReport(engine::Format(subject, matchInfo.Type),
                                          engine::Format("New Elo is {0} old Elo is {1}", after, before));
    }
    Grid::PLC->UpdateEloRating(after);
}

void UpdateOfflineStatistics(const MatchEndEventArgs& args) {
    if (args.IsReplay() || args.IsForceStop) return;

    Data::PlayerStatistics& totals = Grid::PLC->PlayerData->Statistics;
    const MatchSideData& own = args.Statistics->BottomPlayer;
    const std::int32_t wins = args.WinnerSide == PlayerCourtSides::BottomPlayer ? 1 : 0;
    if (args.MatchType() == MatchTypes::League || args.MatchType() == MatchTypes::Server) {
        totals.TotalLostPointsLeague += args.Score.TopPlayerScore();
        totals.TotalPointsLeague += args.Score.BottomPlayerScore();
        totals.TotalNetPointsLeague += own.NetPoints;
        totals.TotalUnforcedErrorsLeague += own.UnforcedErrors;
        totals.TotalWinnersLeague += own.WinnersCount;
        ++totals.LeagueMatchesPlayed;
        totals.LeagueMatchesWon += wins;
    } else if (args.MatchType() == MatchTypes::Training) {
        totals.TotalLostPointsTraining += args.Score.TopPlayerScore();
        totals.TotalPointsTraining += args.Score.BottomPlayerScore();
        totals.TotalNetPointsTraining += own.NetPoints;
        totals.TotalUnforcedErrorsTraining += own.UnforcedErrors;
        totals.TotalWinnersTraining += own.WinnersCount;
        ++totals.TrainingMatchesPlayed;
        totals.TrainingMatchesWon += wins;
    }

    const CommanderTypes player = args.BottomCharacter->CommanderType();
    const bool isAgainstAgent = args.TopCharacter->CommanderType() == CommanderTypes::PluginAI;
    if (player == CommanderTypes::Human) ++totals.MatchesPlayedHuman;
    if (player == CommanderTypes::Human && isAgainstAgent) {
        ++totals.MatchesPlayedAgentVsHuman;
        totals.MatchesWonAgentVsHuman += wins;
    } else if (player == CommanderTypes::PluginAI && isAgainstAgent) {
        ++totals.MatchesPlayedAgentVsAgent;
        totals.MatchesWonAgentVsAgent += wins;
    }
    totals.LearningCount = Grid::CHM->PlayerCharacter()->PluginAI->GraphAgeLife();
}

}  // namespace MatchResults
