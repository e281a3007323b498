#include "core/session/Grid.h"
#include "core/util/TimeUtility.h"
#include "data/catalogue/GameConfig.h"
#include "data/catalogue/GameData.h"
#include "data/rules/Competitions.h"
#include "data/rules/Discounts.h"
#include "data/rules/NewMarks.h"
#include "profile/controller/PlayerController.h"
#include "ui/framework/windows/WindowSample.h"
#include "ui/player/equipment/GearDetails.h"
#include "ui/player/equipment/GearRules.h"
#include "ui/player/skills/SkillsTabPage.h"
#include "ui/player/window/PlayerWindow.h"

// The player's window for somebody who has no server.
namespace UI::Player::Samples {
namespace {

PlayerData& LogInAt(std::int32_t level = 9, std::int32_t skillLevels = 21) {
    PlayerData& profile = *(Grid::PLC->PlayerData = std::make_shared<PlayerData>());
    profile.Name = "Vera Lindqvist";
    profile.PlayerCharacterParams.Level = profile.LeagueLevel = level;
    profile.Currency.GoldCoins = 640;
    profile.Currency.PremiumCoins = 40;
    profile.Currency.SkillPoints = 36;
    profile.Skills.IncAllWithCap(skillLevels);
    profile.PlayerCharacterParams.Racquet = SelectRacketsToShow().at(level / 3)->ID;
    profile.Inventory.Rackets.push_back(profile.PlayerCharacterParams.Racquet);
    return profile;
}

const Data::RacketInfo& BetterRacket(int steps) {
    const auto rackets = SelectRacketsToShow();
    return **(std::ranges::find(rackets, Grid::PLC->EquippedRacket()) + steps);
}

void ShowSkillsAt(std::int32_t level, std::int32_t skillLevels) {
    LogInAt(level, skillLevels);
    PlayerWindow::Show();
}

void ShowPendingLevels() {
    LogInAt();
    SkillsTabPage& page = PlayerWindow::Show().SkillsTab();
    for (const int index : {0, 0, 5}) page.OnPlusClicked(*page.SkillsList().SkillItems().at(index));
    page.SkillsList().SetSelectedIndex(5);
}

void ShowRacketOnSale() {
    PlayerData& profile = LogInAt();
    Data::DiscountInfo discount;
    discount.RacketId = BetterRacket(1).ID;
    discount.GoldCoins = BetterRacket(1).Price.Value * 7 / 10;
    discount.DiscountId = "sample";
    discount.ExpirationTime = PlayerController::ServerTime() + 5 * TimeUtility::HourLength;
    PlayerDataUtility::RegisterDiscount(profile, discount);
    PlayerDataUtility::MarkAsNew(profile, BetterRacket(2));
    PlayerWindow::Show(BetterRacket(1));
}

void ShowHonours() {
    PlayerData& profile = LogInAt();
    const auto& all = Grid::Data().Achievements.Achievements;
    for (const auto& achievement : all)
        PlayerDataUtility::GetAchievementState(profile, achievement).Progress = achievement.TargetProgress * 2 / 3;
    PlayerDataUtility::GetAchievementState(profile, all.at(0)).IsRewardClaimed = true;
    PlayerDataUtility::GetAchievementState(profile, all.at(1)).Progress = all.at(1).TargetProgress;
    PlayerWindow::Show().TrophiesTabHeader().Set(true);
}

void ShowRacketDetails() {
    LogInAt();
    RacketDetailsWindow::Toggle(BetterRacket(2), DetailsWindowMode::FullScreen);
}

void ShowShoesDetails() {
    LogInAt();
    ShoesDetailWindow::Toggle(GameConfig::Shoes().back(), DetailsWindowMode::Roadmap);
}

const WindowSample playerSamples[] = {
    {"PlayerWindow", ShowPendingLevels},
    {"PlayerWindow/new", [] { ShowSkillsAt(/*level*/ 1, /*skillLevels*/ 0); }},
    {"PlayerWindow/top", [] { ShowSkillsAt(/*level*/ 40, /*skillLevels*/ 99); }},
    {"PlayerWindow/rackets", ShowRacketOnSale},
    {"PlayerWindow/honours", ShowHonours},
    {"RacketDetailsWindow", ShowRacketDetails},
    {"ShoesDetailsWindow", ShowShoesDetails},
};

}  // namespace
}  // namespace UI::Player::Samples
