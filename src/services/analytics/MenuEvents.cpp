/*
 * Reports what the player does in menus and around the account: ratings, hints, leaderboards,
 * names, login and registration. Each function turns its arguments into an event for
 * FacebookUtility::SendEvent, and some also write a record to BackendLog. Nearly all of them keep
 * no state. The exception is the comparison of two players, where StartCompareUsers stores the
 * time and place in openComparison and EndCompareUsers reports the duration and clears it.
 */
#include "services/analytics/AnalyticsHelper.h"

#include "backend/account/BackendManager.h"
#include "core/diagnostics/BackendLog.h"
#include "core/runtime/AutobugAssertation.h"
#include "core/session/Grid.h"
#include "core/session/ProfileInfo.h"
#include "core/util/TimeUtility.h"
#include "engine/render/Quality.h"
#include "engine/scene/Clock.h"
#include "profile/controller/PlayerController.h"
#include "services/analytics/AnalyticsJournal.h"
#include "services/analytics/FacebookUtility.h"
#include "services/analytics/UIAnalyticsTracker.h"
#include "ui/framework/settings/UISettings.h"
#include "ui/framework/windows/UIManager.h"

namespace Utilities {
namespace {

/// The comparison of two players that is open now.
struct OpenComparison {
    // Real time, on the same clock that EndCompareUsers reads.
    double StartTime = 0;
    // Also tells whether a comparison is open: without a location, EndCompareUsers reports
    // nothing.
    std::optional<std::string> Location;
} openComparison;

const engine::StaticReset forgetComparison{[] { openComparison = {}; }};

std::string_view QualityName(engine::QualityLevel level) {
    if (level == engine::QualityLevel::Low) return "Low";
    // Any level other than Low and Medium is reported as High.
    return level == engine::QualityLevel::Medium ? "Medium" : "High";
}

void ReportName(LogEvent category, std::string_view event, std::string_view name, std::int32_t attempt,
                std::string_view location) {
    // The backend gets the location as the subject of the record, so it is not repeated in the
    // text; the event carries it as a parameter.
    BackendLog::Send(category, location, engine::Format("<Attempt>{0}</Attempt><NewName>{1}</NewName>", attempt, name));
    FacebookUtility::SendEvent(event, {}, {{"Attempt", attempt}, {"NewName", name}, {"Location", location}});
}

}  // namespace

void AnalyticsHelper::Like(LikeAnswer answer) {
    // The value only separates Like from the other answers, which all count as 0. The Answer
    // parameter keeps the enumerator's name, so they can still be told apart.
    FacebookUtility::SendEvent("Like", answer == LikeAnswer::Like ? 1 : 0, {{"Answer", answer}});
}

void AnalyticsHelper::Rate(RateAnswer answer) {
    FacebookUtility::SendEvent("Rate", answer == RateAnswer::Rate ? 1 : 0, {{"Answer", answer}});
}

void AnalyticsHelper::AdvancedRate(std::int32_t rating) {
    // Tells only whether a rating was given: 0 sends 0, while 3 and 5 both send 1. The rating
    // itself is not part of the event.
    FacebookUtility::SendEvent("AdvancedRate", rating != 0 ? 1 : 0);
}

void AnalyticsHelper::Help(std::string_view menuItem) {
    FacebookUtility::SendEvent("Help", {}, {{"Type", menuItem}});
}

void AnalyticsHelper::LinkFacebook(bool success) {
    BackendLog::Send(LogEvent::facebook, "Link", success ? "1" : "0");
    FacebookUtility::SendEvent("FBConnect", success ? 1 : 0);
}

void AnalyticsHelper::ClubHint(std::string_view name, bool isSkipped, bool dontDisplayAgain,
                               std::optional<std::int32_t> stage) {
    // The wish not to see the hint again counts only if the hint was skipped. With isSkipped false
    // and dontDisplayAgain true, both logs get false.
    const bool isPutAway = isSkipped && dontDisplayAgain;
    BackendLog::Send(LogEvent::hint, name,
                     engine::Format("<Skip>{0}</Skip><DontDisplayAgain>{1}</DontDisplayAgain><Stage>{2}</Stage>",
                                    isSkipped, isPutAway, stage.value_or(1)));

    EventParameters parameters{{"Type", name}, {"Skip", isSkipped}, {"DontDisplayAgain", isPutAway}};
    // The two logs treat a missing stage differently: the backend record above says 1, while the
    // event has no Stage at all.
    if (stage) parameters.Add("Stage", *stage);
    // The value is the reverse of Skip: 1 for a hint that was not skipped.
    FacebookUtility::SendEvent("ClubHint", isSkipped ? 0 : 1, std::move(parameters));
}

void AnalyticsHelper::OpenLeaderboard(UI::LeaderboardRegionMode region, UI::LeaderboardLeagueMode league,
                                      std::string_view switchType) {
    const bool hasLocal = Grid::PLC->Region.IsLocalLeaderboardSupported;
    // A region without a local leaderboard always reports Global, even if Local was asked for.
    // LocalSupport goes along in the event to tell this case from a real choice of Global.
    const std::string_view location = hasLocal && region == UI::LeaderboardRegionMode::Local ? "Local" : "Global";
    const std::string_view leagues = league == UI::LeaderboardLeagueMode::MyLeague ? "MyLeague" : "AllLeagues";
    BackendLog::Send(LogEvent::leaderboard, "",
                     engine::Format("<Location>{0}</Location><League>{1}</League><Switch>{2}</Switch>", location,
                                    leagues, switchType));
    FacebookUtility::SendEvent(
        "Top100", {},
        {{"Location", location}, {"League", leagues}, {"Switch", switchType}, {"LocalSupport", hasLocal}});
}

void AnalyticsHelper::StartCompareUsers() {
    // A second start before the end replaces the first. If no window is open, LastOpenedUI gives
    // none and this comparison will not be reported.
    if (UIManager::IsInitialized()) openComparison = {engine::Time().Real(), UIAnalyticsTracker::LastOpenedUI()};
}

void AnalyticsHelper::EndCompareUsers() {
    if (!UIManager::IsInitialized() || !openComparison.Location) return;

    // The value is the time the comparison was open: started at 100 and ended at 112.5, it is
    // 12.5.
    FacebookUtility::SendEvent("PlayerStatsView", engine::Time().Real() - openComparison.StartTime,
                               {{"Location", *openComparison.Location}});
    // Without this, a second call to EndCompareUsers would report the same comparison again.
    openComparison.Location.reset();
}

void AnalyticsHelper::PlayerNameTaken(std::string_view name, std::int32_t attempt, std::string_view location) {
    ReportName(LogEvent::nameTaken, "PlayerNameTaken", name, attempt, location);
}

void AnalyticsHelper::SetPlayerName(std::string_view name, std::int32_t attempt, std::string_view location) {
    ReportName(LogEvent::setName, "SetPlayerName", name, attempt, location);
}

void AnalyticsHelper::GraphicQualitySwitch(engine::QualityLevel oldLevel, engine::QualityLevel newLevel,
                                           bool automatic) {
    // Whether the switch was automatic is told by the event's name, not by a parameter.
    FacebookUtility::SendEvent(automatic ? "AutoGraphicsQualitySwitch" : "ManualGraphicsQualitySwitch", {},
                               {{"Old Quality", QualityName(oldLevel)}, {"New Quality", QualityName(newLevel)}});
}

void AnalyticsHelper::CompleteRegistration(const Session::ProfileInfo& profile) {
    const auto* server = BackendManager::GetServerInfo(profile.ServerId);
    // The profile must belong to a known server, because the server's name is read right below.
    AutobugAssertation::IsNotNull(server, "Server not found in CompleteRegistration");

    FacebookUtility::SendEvent("fb_mobile_complete_registration", {},
                               {{"server", server->Name},
                                {"Timestamp", TimeUtility::UnixTimeStampNow()},
                                {"Date", engine::DateTime::UtcNow().ToString("yy-MM-dd")}});
}

void AnalyticsHelper::LoginSuccessfull() {
    FacebookUtility::SendEvent("UserLogin");
    AnalyticsJournal::Record(AnalyticsJournal::Usage, "login");
}

void AnalyticsHelper::ServerError(ErrorCode code, std::string_view) {
    // Other errors are not reported here, and the message is ignored.
    if (code == ErrorCode::UpdateRequired) FacebookUtility::SendEvent("UpdateRequired");
}

}  // namespace Utilities
