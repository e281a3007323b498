#include "ui/menus/notifications/MenuSamples.h"
#include "core/session/Grid.h"
#include "core/util/TimeUtility.h"
#include "data/catalogue/GameData.h"
#include "data/catalogue/TournamentsData.h"
#include "profile/controller/PlayerController.h"
#include "ui/framework/windows/WindowSample.h"
#include "ui/menus/help/HelpWindow.h"
#include "ui/menus/help/SupportWindow.h"
#include "ui/menus/help/TutorialGameplayVideoWindow.h"
#include "ui/menus/notifications/LeagueEndedNotificationWindow.h"
#include "ui/menus/notifications/LevelUpNotificationWindow.h"
#include "ui/menus/notifications/MessageWindows.h"
#include "ui/menus/notifications/PromotionNotificationWindow.h"
#include "ui/menus/notifications/RewardWindow.h"
#include "ui/menus/notifications/TournamentResultWindow.h"
#include "ui/menus/options/OptionsWindow.h"
#include "ui/menus/rewards/AgentResultsWindow.h"
#include "ui/menus/rewards/DailyRewardWindow.h"
#include "ui/menus/rewards/TournamentAnnouncementWindow.h"
#include "ui/menus/roadmap/RoadmapWindow.h"
#include "ui/player/details/UnlockDetailsWindows.h"

// Sample data of the windows that greet and reward, for a player without a server.
namespace UI::Notifications::Samples {

PlayerData& LogIn(int level) {
    PlayerData& profile = *(Grid::PLC->PlayerData = std::make_shared<PlayerData>());
    profile.Name = "Vera Lindqvist";
    profile.EloRating = 1284;
    profile.PlayerCharacterParams.Level = level;
    profile.Currency.GoldCoins = 640;
    profile.Currency.PremiumCoins = 40;
    profile.Statistics.FriendlyMatchesPlayed = 100;  // newcomers are offered no videos
    return profile;
}

void Press(const UIWindow& window, std::string_view name) {
    for (engine::Button* button : window.Object().GetAllInChildren<engine::Button>()) {
        if (button->Object().Name != name) continue;
        button->OnSubmit();
        return;
    }
}

namespace {

using namespace ::Data::Notifications;

constexpr std::int64_t Day = TimeUtility::DayLength;
constexpr auto OverTheRoadmap = Player::DetailsWindowMode::Roadmap, InTheMiddle = Player::DetailsWindowMode::FullScreen;

const ::Data::TournamentScheduleRecord& CityTournament() {
    return *std::ranges::find_if(Grid::Data().Tournaments.Schedule, [](const auto& run) { return run.EndTime > 0; });
}

void ShowLetter() {
    const auto letter = std::make_shared<TextMessageNotification>();
    letter->Text =
        "The courts will be swept on Sunday morning, so the leagues rest for an hour. Thank you for playing!";
    TextMessageNotificationWindow::Show(letter);
}

void ShowLevelUp(std::int32_t level) {
    LogIn(level);
    LevelUpNotificationWindow::Show(std::make_shared<LevelUpNotification>(level));
}

void ShowLeagueEnd(std::int32_t place, ::Data::LeagueReward reward) {
    PlayerData& player = LogIn();
    const auto end = std::make_shared<LeagueEndedNotification>();
    end->Statistics = {.ID = std::string(::Data::LeagueResult::SprintId),
                       .FirstDayUS = 2,
                       .Loses = place - 1,
                       .Wins = 10 - place,
                       .Place = place,
                       .Level = 4};
    end->Reward = reward;
    end->Reward.Level = end->Statistics.Level + end->Statistics.HasCup();
    end->IsCredited = true;
    player.LastLeagues = {{.FirstDayUS = 1, .Place = 8}, end->Statistics};
    LeagueEndedNotificationWindow::Show(end);
}

void ShowTournamentEnd() {
    LogIn();
    const auto end = std::make_shared<TournamentEndedNotification>();
    end->Stats = {.ScheduledTournamentId = CityTournament().Id, .Position = 1, .Level = 4};
    end->Reward = {.SkillPoints = 20, .Coins = 300, .PremiumCoins = 10};
    end->IsCredited = true;
    TournamentResultWindow::Show(end);
}

void ShowAnnouncement() {
    LogIn();
    static ::Data::TournamentScheduleRecord run;
    run = CityTournament();
    run.EndTime = TimeUtility::UnixTimeStampNow() + 6 * Day;
    TournamentAnnouncementWindow::Show(std::make_shared<TournamentAnnouncementNotification>(&run));
}

const UIWindow& ShowDailyReward() {
    const std::int64_t now = TimeUtility::UnixTimeStampNow();
    LogIn().Currency.DailyBonus = {
        .LastTimestamp = now - Day, .LastNumber = 2, .ExpireTimestamp = now + Day, .DebugNextTimestamp = now};
    return DailyReward::DailyRewardWindow::Show();
}

void ShowAgentResults() {
    LogIn();
    ::Data::MatchHighlightInfo match{.AgentScore = 7, .OpponentScore = 4};
    match.Opponent.Name = "Piet Vermaas";
    match.Opponent.EloRating = 1302;
    AgentResultsWindow::Show({.Replays = {match}, .Reward = {.Coins = 45}, .Wins = 3});
}

void ShowCollectedOffers() {
    UIManager::OpenWindow("CompletedOffersWindow", false)->Object().GetInChildren<AnimatedRewardView>()->SetValue(10);
}

void ShowRoadmap(std::int32_t level = 7) {
    LogIn(level);
    Roadmap::RoadmapWindow::Show();
}

void ShowOptions(std::string_view tab) {
    LogIn();
    Press(Options::OptionsWindow::Show(), tab);
}

const WindowSample samples[] = {
    {"TextMessageNotificationWindow", ShowLetter},
    {"RewardWindow", [] { RewardWindow::Show({.PremiumCoins = 5}); }},
    {"LevelUpNotificationWindow", [] { ShowLevelUp(5); }},
    {"LevelUpNotificationWindow/many", [] { ShowLevelUp(8); }},
    {"LevelUpNotificationWindow/none", [] { ShowLevelUp(99); }},
    {"LeagueEndedNotificationWindow",
     [] {
         ShowLeagueEnd(1, {5, 240, 18, 6});
     }},
    {"LeagueEndedNotificationWindow/no-cup", [] { ShowLeagueEnd(5, {4}); }},
    {"PromotionNotificationWindow",
     [] { PromotionNotificationWindow::Show(std::make_shared<PromotionNotification>(5)); }},
    {"TournamentResultWindow", ShowTournamentEnd},
    {"TournamentAnnouncementWindow", ShowAnnouncement},
    {"DailyRewardWindow", ShowDailyReward},
    {"AgentResultsWindow", ShowAgentResults},
    {"CompletedOffersWindow", ShowCollectedOffers},
    {"RoadmapWindow", [] { ShowRoadmap(); }},
    {"RoadmapWindow/start", [] { ShowRoadmap(1); }},
    {"RoadmapWindow/end", [] { ShowRoadmap(99); }},
    {"ActionDetailsWindow",
     [] {
         ShowRoadmap();
         Player::ActionDetailsWindow::Toggle(::Data::GameplayActionInfo::Slice(), OverTheRoadmap);
     }},
    {"SkillDetailsWindow",
     [] { Player::SkillDetailsWindow::Toggle(::Data::UserParametrInfo::Of(SkillPointType::Power), InTheMiddle); }},
    {"GameFeatureDetailsWindow",
     [] {
         ShowLevelUp(5);
         Player::GameFeatureDetailsWindow::Toggle(::Data::GameFeatures::JoinTournament(), InTheMiddle);
     }},
    {"OptionsUI", [] { ShowOptions("_soundToggle"); }},
    {"OptionsUI/graphics", [] { ShowOptions("_graphicsToggle"); }},
    {"OptionsUI/controls", [] { ShowOptions("_controlToggle"); }},
    {"OptionsUI/account", [] { ShowOptions("_accountToggle"); }},
    {"OptionsUI/developer",
     [] {
         LogIn().IsDeveloper = true;
         Press(Options::OptionsWindow::Show(), "_accountToggle");
     }},
    {"HelpWindow",
     [] {
         LogIn();
         Help::HelpWindow::Show();
     }},
    {"HelpWindow/more",
     [] {
         LogIn();
         Press(Help::HelpWindow::Show(), "_moreTabHeader");
     }},
    {"SupportWindow", Help::SupportWindow::Show},
    {"TutorialGameplayVideoWindow", TutorialGameplayVideoWindow::Show},
};

}  // namespace
}  // namespace UI::Notifications::Samples
