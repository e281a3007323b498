#include "devtools/menu/NotificationsDevMenu.h"

#include "competition/league/LeagueController.h"
#include "core/runtime/CoroutineRunner.h"
#include "core/session/SessionController.h"
#include "core/session/match/MatchStarter.h"
#include "core/util/TimeUtility.h"
#include "data/catalogue/GameConfig.h"
#include "data/rules/EquipmentChoice.h"
#include "engine/base/Log.h"
#include "engine/base/Strings.h"
#include "profile/notifications/NotificationManager.h"
#include "profile/notifications/Notifications.h"
#include "profile/notifications/OfferNotifications.h"
#include "profile/offers/HintRules.h"
#include "ui/framework/blocking/BlackScreen.h"
#include "ui/framework/windows/UIManager.h"
#include "ui/menus/offers/TryNewRacketWindow.h"
#include "ui/menus/social/AccountLinkWindow.h"
#include "ui/screens/main/MainScreen.h"
#include "ui/screens/start/LoadingScreen.h"

using namespace Data::Notifications;
using Utilities::CoroutineRunner;

namespace UI::Developer_Menu {
namespace {

constexpr std::int32_t SamplePrize = 99, SampleRacket = 37;
constexpr std::int64_t OfferTime = 2 * TimeUtility::HourLength, ReminderDelay = 10'000;
constexpr double CurtainSeconds = 0.5;

std::int32_t NumberIn(const engine::overlay::Field& field, std::int32_t otherwise) {
    return engine::ParseNumber<std::int32_t>(field.Value()).value_or(otherwise);
}

template <class Kind> NotificationPtr Make() {
    return std::make_shared<Kind>();
}

NotificationPtr SpecialOffer() {
    const auto offer = std::make_shared<SpecialOfferNotification>();
    offer->ProductId = "specialunlimitedpack";
    offer->ExpirationTime = PlayerController::ServerTime() + OfferTime;
    return offer;
}

NotificationPtr Discount() {
    const auto discount = std::make_shared<DiscountNotification>();
    discount->Data = {.RacketId = SampleRacket,
                      .GoldCoins = 1,
                      .DiscountId = "d66",
                      .ExpirationTime = PlayerController::ServerTime() + TimeUtility::DayLength};
    return discount;
}

}  // namespace

NotificationsDevMenu::NotificationsDevMenu()
    : TravelPanel("Profile", "Notifications", {&LeagueLevel, &PlayerLevel, &Place}) {
    AddNotification(
        "Level up", [this] { return LevelUp(); }, /*isDebug*/ true);
    Add("League ended", [this] {
        const NotificationPtr record = LeagueEnded();
        record->IsDebugNotification = true;
        CoroutineRunner::StartCoroutine(DisplayNotification(record));
    });
    Add("League promotion", [this] {
        const auto record = std::make_shared<PromotionNotification>(NumberIn(LeagueLevel, 2));
        record->IsDebugNotification = true;
        NotificationManager::AddCustomNotificaton(record, /*riseEvent*/ false);
        Screens::MainScreen::Show();
    });
    AddNotification("Tournament result", [this] { return TournamentResult(); });
    AddNotification("Special offer", SpecialOffer, /*isDebug*/ true);
    AddNotification("Discount", Discount);
    AddNotification("Unlimited gameplay", Make<UnlimitedGameplayOffer>);
    AddNotification("Match duration", Make<CustomMatchDurationOffer>);
    AddNotification("Premium membership", Make<PremiumMembershipOffer>);
    AddNotification("Rate the game", Make<RateNotification>);
    AddNotification("Rate the game, with stars", Make<AdvancedRateNotification>);
    AddNotification("Removed from the club", Make<KickedNotification>);

    for (const auto& [caption, rule] :
         {std::pair("Cloud storage", &Hints::HintRules::EnableCloudStorage),
          std::pair("Join a club", &Hints::HintRules::JoinClan), std::pair("Free coins", &Hints::HintRules::FreeCoins),
          std::pair("Follow the page", &Hints::HintRules::FollowFacebook)}) {
        Add(caption, [rule = rule] {
            (*rule)->Execute(*Grid::PLC->PlayerData);
            Screens::MainScreen::Show();
        });
    }
    Add("Daily reward", [] {
        Grid::PLC->Developer.DebugRequestDailyReward();
        Screens::MainScreen::Show();
    });
    Add("Reminder of the daily reward", [] {
        PlayerController::AddDailyRewardLocalNotification(ReminderDelay);
        Screens::MainScreen::Show();
    });
    Add("Choice of two accounts", [] {
        Screens::MainScreen::Show();
        UIManager::CloseAllWindows();
        AccountLinkWindow::Show("facebook", "Other_Player", Grid::PLC->PlayerData->Name, /*fake*/ true);
    });
    Add("Try a new racket", TryNewRacket);
}

void NotificationsDevMenu::AddNotification(std::string caption, std::function<NotificationPtr()> make, bool isDebug) {
    Add(std::move(caption), [make = std::move(make), isDebug] {
        const NotificationPtr record = make();
        record->IsDebugNotification = isDebug;
        NotificationManager::DebugAddNotificaton({record});
        Screens::MainScreen::Show();
    });
}

void NotificationsDevMenu::OnShown() {
    if (!DeveloperProfile()) return;

    LeagueLevel.Set(std::to_string(Grid::PLC->LeagueLevel()));
    PlayerLevel.Set(std::to_string(Grid::PLC->PlayerLevel()));
    Place.Set("1");
}

NotificationPtr NotificationsDevMenu::LevelUp() const {
    return std::make_shared<LevelUpNotification>(NumberIn(PlayerLevel, 2));
}

NotificationPtr NotificationsDevMenu::LeagueEnded() const {
    const auto record = std::make_shared<LeagueEndedNotification>();
    record->Reward = {NumberIn(LeagueLevel, 2), SamplePrize, SamplePrize, SamplePrize};
    record->Statistics.Level = record->Reward.Level;
    record->Statistics.Place = NumberIn(Place, 1);
    return record;
}

NotificationPtr NotificationsDevMenu::TournamentResult() const {
    const auto record = std::make_shared<TournamentEndedNotification>();
    const Data::TournamentInfo& tournament = GameConfig::Tournaments().front();
    record->Stats.ScheduledTournamentId = tournament.Id;
    record->Stats.Position = NumberIn(Place, 1);
    record->Stats.Level = NumberIn(LeagueLevel, 1);
    record->Reward = tournament.GetRewardForPosition(1, /*isFreeToPlay*/ false);
    return record;
}

void NotificationsDevMenu::TryNewRacket() {
    const Data::RacketInfo* racket =
        PlayerDataUtility::GetBestRacketToBuy(*Grid::PLC->PlayerData, /*mustBeAbleToPurchase*/ false);
    const std::shared_ptr<LeagueFixtures> fixture = Grid::LGU->NextFixture();
    if (!racket || !fixture) return engine::Log::Warning(racket ? "No fixture to play!" : "No racket to suggest!");

    UIManager::CloseAllWindows();
    if (!Screens::MainScreen::Current()) Screens::MainScreen::Show();
    TryNewRacketWindow::Show(*racket, [fixture] { Grid::SEC->Matches().StartLeagueMatch(fixture); });
}

/// Goes through the loading screen, as a journey does: when that disappears, the queued window is shown.
engine::Routine NotificationsDevMenu::DisplayNotification(NotificationPtr record) {
    const engine::Handle black = BlackScreen::AnimateFadeInTransition();
    co_await black;

    NotificationManager::DebugAddNotificaton({record});
    LoadingScreen::Show(/*showTip*/ false);
    BlackScreen::Hide(0);
    Screens::MainScreen::Show();
    co_await engine::RealSeconds{CurtainSeconds};

    LoadingScreen::Hide();
    const engine::Handle clear = BlackScreen::AnimateFadeOutTransition();
    co_await clear;
}

}  // namespace UI::Developer_Menu
