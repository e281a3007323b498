#include "core/diagnostics/BugTracker.h"

#include "core/runtime/IBugReportService.h"
#include "core/session/Grid.h"
#include "engine/base/Format.h"
#include "match/referee/Judge.h"

void BugTracker::OnEnable() {
    WhileEnabled += Judge::MatchStart_E.Connect([this](const auto& start) { OnMatchStart(*start.Score); });
    WhileEnabled += Judge::MatchRestartedEvent.Connect([this](const auto& start) { _oldScore = *start.Score; });
    WhileEnabled += Judge::NewServe_E.Connect([this](const auto& serve) {
        if (serve.Score) OnNewServe(*serve.Score);
    });
}

void BugTracker::OnMatchStart(const Score& score) {
    if (score.TotalScore() > 0) Report("Incorrect Start Score", score);
    _oldScore = score;
}

/// Each game of a match begins at 0:0, and a replay may leave out serves.
void BugTracker::OnNewServe(const Score& score) {
    const bool mayJump =
        !Grid::JDG->IsTiebreakOnlyMacth() || Grid::JDG->CurrentAndLastMatchType() == MatchTypes::Replay;
    if (!mayJump && score.CalcScoreDifference(_oldScore) > 1) Report("Incorrect Score Progress", score);
    _oldScore = score;
}

void BugTracker::Report(std::string_view subject, const Score& score) const {
    Grid::BugReporter->SendAutoReport(
        subject, engine::Format("Old Score: {0} New Score: {1}", _oldScore.ToString(), score.ToString()));
}
