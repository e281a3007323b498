#include "profile/achievements/AchievementController.h"

#include "backend/account/BackendManager.h"
#include "backend/tasks/NetworkErrors.h"
#include "core/runtime/AutobugAssertation.h"
#include "core/session/Grid.h"
#include "data/catalogue/GameData.h"
#include "data/rules/Competitions.h"
#include "engine/base/Format.h"
#include "engine/storage/Prefs.h"
#include "profile/achievements/CareerAchievements.h"
#include "profile/achievements/MatchAchievements.h"
#include "profile/controller/PlayerController.h"

namespace Achievements {

namespace {

template <class Kind>
std::unique_ptr<AchievementTracker> Create(AchievementController& controller, const Achievement& achievement) {
    auto tracker = std::make_unique<Kind>(controller, achievement);
    AutobugAssertation::IsTrue(engine::ReadJson(achievement.Settings, *tracker), "Achievement settings cannot be read");
    return tracker;
}

std::string UnbookedKeyFor(const PlayerData& player) {
    return BackendManager::KeyFor(engine::Format("unbooked_achievements.{0}", player.ID));
}

}  // namespace

AchievementController::AchievementController(PlayerController& player) : _player(player) {}

AchievementController::~AchievementController() = default;

void AchievementController::InitAndStartAchievemntsTracking(PlayerData& playerData) {
    ResetState();
    TakeUpUnbookedProgress(playerData);
    for (const Achievement& achievement : Grid::Data().Achievements.Achievements) {
        _trackers.push_back(CreateTracker(achievement));
        _trackers.back()->StartTrackingAchievement(playerData);
    }
}

void AchievementController::ResetState() {
    _trackers.clear();
    _booking.Stop();
    KeepUnbookedProgress();
    _unbooked.clear();
}

std::unique_ptr<AchievementTracker> AchievementController::CreateTracker(const Achievement& achievement) {
    static const std::map<std::string_view, decltype(&Create<CompleteSpecialAchievement>)> kinds{
        {"CompleteMatchTypeAchievement", Create<CompleteMatchTypeAchievement>},
        {"ReachPlayerParametrsAchievement", Create<ReachPlayerParametrsAchievement>},
        {"ScoreShotTypeAchievement", Create<ScoreShotTypeAchievement>},
        {"CompleteCompetitionAchievement", Create<CompleteCompetitionAchievement>},
        {"CompleteMatchConditionAchievement", Create<CompleteMatchConditionAchievement>},
        {"CompleteSpecialAchievement", Create<CompleteSpecialAchievement>},
    };
    const auto kind = kinds.find(achievement.Kind);
    if (kind == kinds.end()) AutobugAssertation::Fail("Unknown kind of achievement: " + achievement.Kind);

    return kind->second(*this, achievement);
}

Data::AchievementState& AchievementController::GetAchievementState(const Achievement& achievement) const {
    return PlayerDataUtility::GetAchievementState(*_player.PlayerData, achievement);
}

void AchievementController::SetAchievementProgress(const Achievement& achievement, std::int32_t progress,
                                                   std::int32_t mask) {
    Data::AchievementState& state = GetAchievementState(achievement);
    state.Progress = progress;
    state.ConditionMask = mask;
    if (IsBooked(achievement)) _unbooked.push_back(&achievement);
    BookProgress();
}

bool AchievementController::IsBooked(const Achievement& achievement) const {
    return std::ranges::count(_unbooked, &achievement) == 0;
}

void AchievementController::KeepUnbookedProgress() const {
    if (_unbooked.empty()) return;

    std::vector<Data::AchievementState> states;
    for (const Achievement* achievement : _unbooked) states.push_back(GetAchievementState(*achievement));
    engine::Prefs::SetString(UnbookedKeyFor(*_player.PlayerData), engine::ToJson(states).ToString());
    engine::Prefs::Save();
}

void AchievementController::ForgetUnbookedProgress() {
    _unbooked.clear();
    const std::string key = UnbookedKeyFor(*_player.PlayerData);
    if (!engine::Prefs::Has(key)) return;

    engine::Prefs::Delete(key);
    engine::Prefs::Save();
}

void AchievementController::TakeUpUnbookedProgress(PlayerData& playerData) {
    const auto kept = engine::Json::TryParse(engine::Prefs::GetString(UnbookedKeyFor(playerData)));
    std::vector<Data::AchievementState> states;
    if (!kept || !engine::ReadJson(*kept, states)) return;

    for (const Achievement& achievement : Grid::Data().Achievements.Achievements) {
        const auto unbooked = std::ranges::find(states, achievement.Id, &Data::AchievementState::Id);
        if (unbooked == states.end()) continue;

        // The last report may have arrived without an answer.
        if (!PlayerDataUtility::IsAchievementNews(playerData, achievement, unbooked->Progress)) continue;

        Data::AchievementState& state = PlayerDataUtility::GetAchievementState(playerData, achievement);
        state.Progress = unbooked->Progress;
        state.ConditionMask = unbooked->ConditionMask;
        _unbooked.push_back(&achievement);
    }
    BookProgress();
}

void AchievementController::BookProgress() {
    _hasNews = true;
    if (!_booking.IsRunning()) _booking = engine::Runner::Start(Book());
}

engine::Routine AchievementController::Book() {
    while (std::exchange(_hasNews, false)) {
        const std::vector<const Achievement*> due = _unbooked;
        for (const Achievement* achievement : due) {
            const Data::AchievementState sent = GetAchievementState(*achievement);
            const auto report = _player.ReportAchievementProgress(*achievement, sent.Progress, sent.ConditionMask);
            co_await report;
            if (Networking::IsOutOfReach(report->ErrorCode())) co_return KeepUnbookedProgress();

            const Data::AchievementState& now = GetAchievementState(*achievement);
            const bool isLatest = now.Progress == sent.Progress && now.ConditionMask == sent.ConditionMask;
            if (report->HasSucceeded() && isLatest) std::erase(_unbooked, achievement);
        }
    }
    _unbooked.empty() ? ForgetUnbookedProgress() : KeepUnbookedProgress();
}

std::string AchievementController::GetAchievementsLog() const {
    if (_trackers.empty()) return "No Achievement Data";

    std::string log;
    for (const auto& tracker : _trackers) log += tracker->GetLog();
    return log;
}

}  // namespace Achievements
