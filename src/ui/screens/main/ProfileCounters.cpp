#include "ui/screens/main/ProfileCounters.h"

#include <algorithm>

#include "core/session/Grid.h"
#include "data/catalogue/GameData.h"
#include "data/rules/Levels.h"
#include "profile/controller/PlayerController.h"
#include "tutorial/TutorialManager.h"
#include "ui/competition/league/LeagueWindow.h"
#include "ui/framework/windows/UIManager.h"
#include "ui/menus/notifications/NotificationWindow.h"
#include "ui/menus/shop/ProductsTabPages.h"
#include "ui/menus/shop/ShopWindow.h"
#include "ui/player/portrait/Portrait.h"
#include "ui/player/window/PlayerWindow.h"
#include "ui/screens/main/MainMenuToggle.h"
#include "ui/screens/main/MainScreen.h"
#include "ui/screens/quality/ViewFpsUI.h"

namespace UI {
namespace {

constexpr std::int32_t HighestShownLevel = 40;

const PlayerData* CountedProfile() {
    return Grid::PLC ? Grid::PLC->PlayerData.get() : nullptr;
}

std::int32_t ShownLevel() {
    return std::clamp(Grid::PLC->PlayerLevel(), 1, HighestShownLevel);
}

/// Whether a click on a counter may open a window: not during a lesson, and not where the counters only inform.
bool MayOpenWindows(const engine::Component& counter) {
    return !counter.Object().GetInParents<Notifications::INotificationWindow>() && Screens::MainScreen::Current() &&
           TutorialManager::IsPlayerFree();
}

/// Opens the shop at the first pack that contains any of this.
void OfferMore(const engine::Component& counter, std::int32_t Data::ProductInfo::*amount) {
    if (!MayOpenWindows(counter)) return;

    const auto& products = Grid::Data().Products;
    const auto found = std::ranges::find_if(products, [amount](const Data::ProductInfo& product) {
        return product.Category == Data::ProductCategory::Consumable && product.*amount > 0;
    });
    const Data::ProductInfo* pack = found == products.end() ? nullptr : &*found;
    if (auto* shop = dynamic_cast<Shop::ShopWindow*>(UIManager::GetOpenedWindow("ShopWindow"))) {
        shop->BankTabHeader().Set(true);
        shop->BankTab().SelectProduct(pack);
    } else {
        MainMenuToggle::AfterActiveWindow([pack] { Shop::ShopWindow::Show(pack); });
    }
}

}  // namespace

const engine::LayoutClass<PlayerCoinsView> playerCoinsViewClass{"PlayerCoinsView"};
const engine::LayoutClass<PlayerLevelView> playerLevelViewClass{"PlayerLevelView"};
const engine::LayoutClass<PlayerRatingView> playerRatingViewClass{"PlayerRatingView"};
const engine::LayoutClass<OwnPortraitView> ownPortraitViewClass{"OwnPortraitView"};

void PlayerCoinsView::OnEnable() {
    ViewFpsUI::MoveRight();
    WhileEnabled += PlayerController::CoinsCountChanged.Connect([this] { UpdateGoldCoinsLabel(false); });
    WhileEnabled += PlayerController::PremiumCoinsCountChanged.Connect([this] { UpdatePremiumCoinsLabel(false); });
    if (!CountedProfile()) return;

    UpdateGoldCoinsLabel(/*immediate*/ true);
    UpdatePremiumCoinsLabel(/*immediate*/ true);
}

void PlayerCoinsView::OnDisable() {
    ViewFpsUI::MoveLeft();
}

void PlayerCoinsView::OnGoldCoinsClicked() {
    OfferMore(*this, &Data::ProductInfo::GoldCoins);
}

void PlayerCoinsView::OnPremiumCoinsClicked() {
    OfferMore(*this, &Data::ProductInfo::PremiumCoins);
}

void PlayerCoinsView::UpdateGoldCoinsLabel(bool immediate) const {
    if (_goldCoinsLabel) _goldCoinsLabel->SetTargetValue(CountedProfile()->Currency.GoldCoins, immediate);
}

void PlayerCoinsView::UpdatePremiumCoinsLabel(bool immediate) const {
    if (_premiumCoinsLabel) _premiumCoinsLabel->SetTargetValue(CountedProfile()->Currency.PremiumCoins, immediate);
}

float PlayerLevelView::ProgressOf(std::int32_t level, std::int32_t experience) {
    if (level >= HighestShownLevel) return 1;

    const std::int32_t from = PlayerDataUtility::ExpPointsForLevel(level);
    const std::int32_t to = PlayerDataUtility::ExpPointsForLevel(level + 1);
    if (from == -1 || to == -1 || from == to) return 1;
    return static_cast<float>(experience - from) / static_cast<float>(to - from);
}

void PlayerLevelView::OnEnable() {
    if (!CountedProfile()) return;

    _levelValue = ShownLevel();
    UpdateLevel(/*immediately*/ true);
    UpdateExpSlider(/*immediately*/ true);
    WhileEnabled += PlayerController::AvailableSkillPointsChanged.Connect(this, &PlayerLevelView::OnSkillPointsChanged);
}

/// When a new level is reached the bar jumps to its place, because a moving bar would run backwards.
void PlayerLevelView::OnSkillPointsChanged() {
    const bool isNewLevel = std::exchange(_levelValue, ShownLevel()) != ShownLevel();
    UpdateLevel(/*immediately*/ !isNewLevel);
    UpdateExpSlider(/*immediately*/ isNewLevel);
}

void PlayerLevelView::OnLevelClicked() {
    if (!MayOpenWindows(*this)) return;

    if (auto* window = dynamic_cast<Player::PlayerWindow*>(UIManager::GetOpenedWindow("PlayerWindow"))) {
        window->SkillsTabHeader().OnSubmit();  // as a click does, which the open page may refuse
    } else {
        MainMenuToggle::AfterActiveWindow([] { Player::PlayerWindow::Show(); });
    }
}

void PlayerLevelView::UpdateLevel(bool immediately) const {
    if (_levelLabel) _levelLabel->SetTargetValue(std::to_string(_levelValue), immediately);
}

void PlayerLevelView::UpdateExpSlider(bool immediately) const {
    const std::int32_t experience = PlayerDataUtility::GetTotalSkillPoints(*CountedProfile());
    if (_levelSlider) _levelSlider->SetTargetValue(ProgressOf(_levelValue, experience), immediately);
}

void PlayerRatingView::OnEnable() {
    WhileEnabled += PlayerController::EloRatingChanged.Connect(
        [this](int rating) { _valueLabel->SetTargetValue(rating, /*immediately*/ false); });
    if (CountedProfile()) _valueLabel->SetTargetValue(Grid::PLC->EloRating(), /*immediately*/ true);
}

void PlayerRatingView::OnRatingClicked() {
    if (MayOpenWindows(*this)) MainMenuToggle::AfterActiveWindow(League::LeagueWindow::ShowLeaderboard);
}

void OwnPortraitView::OnEnable() {
    WhileEnabled += PlayerController::PlayerNameChanged.Connect(this, &OwnPortraitView::Refresh);
    Refresh();
}

void OwnPortraitView::Refresh() const {
    if (CountedProfile()) Object().Get<Portrait>()->SetPlayerData(*CountedProfile());
}

}  // namespace UI
