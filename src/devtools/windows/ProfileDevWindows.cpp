/*
 * Lets a developer view and change the gamepad override, the offer hints and the match counters of
 * the present profile. Each Show opens its window and fills it from the current values, and the
 * two forms write back only on saving. They share SetNumber, which fills a field, and ReadNumbers,
 * which gives either a number for each field or nothing. Numbers are matched to their targets by
 * position alone, so the order of the fields must stay in step with the code that reads them.
 */
#include "devtools/windows/ProfileDevWindows.h"

#include <algorithm>
#include <span>

#include "data/catalogue/GameData.h"
#include "devtools/menu/ProfileAccess.h"
#include "engine/base/Strings.h"
#include "engine/ui/controls/InputField.h"
#include "engine/ui/files/LayoutClass.h"
#include "engine/ui/files/StyleSheet.h"
#include "match/input/gestures/ControlsSettings.h"
#include "ui/framework/windows/UIManager.h"
#include "ui/framework/windows/WindowSample.h"

namespace UI::DevTools {
namespace {

// A row's position in the table below is also its index in the dropdown, so new rows need no other
// change here.
struct GamepadType {
    const char* Name;
    std::optional<int> Type;  // none stands for the gamepad that is used
};
// The numbers are values of a Gamepad's Style.
constexpr GamepadType GamepadTypes[] = {{"Auto", {}}, {"XOne", 2}, {"PS4", 5}, {"Steam", 9}, {"Nintendo Switch", 19}};

using Counter = std::int32_t Data::PlayerStatistics::*;
// Entry i belongs to field i of _counters, first played and then won for each kind of match.
// Changing the order here without the layout would store numbers under the wrong counter.
constexpr Counter Counters[] = {
    &Data::PlayerStatistics::TrainingMatchesPlayed,   &Data::PlayerStatistics::TrainingMatchesWon,
    &Data::PlayerStatistics::FriendlyMatchesPlayed,   &Data::PlayerStatistics::FriendlyMatchesWon,
    &Data::PlayerStatistics::LeagueMatchesPlayed,     &Data::PlayerStatistics::LeagueMatchesWon,
    &Data::PlayerStatistics::QuickMatchesPlayed,      &Data::PlayerStatistics::QuickMatchesWon,
    &Data::PlayerStatistics::TournamentMatchesPlayed, &Data::PlayerStatistics::TournamentMatchesWon};

// Fills the field without raising its change event, and takes away the red that a failed
// ReadNumbers may have left.
void SetNumber(const engine::Ref<engine::InputField>& field, std::int64_t number) {
    field->Set(std::to_string(number), /*notify*/ false);
    field->Rectangle().StateTint = engine::Color::White;
}

/// Reads whole numbers from the fields. If one of them holds none, it is marked red and nothing is returned, so that a
/// form is saved completely or not at all.
std::optional<std::vector<std::int32_t>> ReadNumbers(std::span<const engine::Ref<engine::InputField>> fields) {
    std::vector<std::int32_t> numbers;
    // Goes through all fields even after a bad one, so that each wrong entry is marked in one pass
    // and corrected ones turn white again.
    for (const auto& field : fields) {
        const auto number = engine::ParseNumber<std::int32_t>(field->Get());
        field->Rectangle().StateTint = number ? engine::Color::White : engine::StyleSheet::Colors("loss").Top;
        if (number) numbers.push_back(*number);
    }
    // With the texts "12", "x" and "7" two numbers are collected for three fields, so the sizes
    // differ and nothing is returned. An empty list of fields gives an empty result, not none.
    return numbers.size() == fields.size() ? std::optional(std::move(numbers)) : std::nullopt;
}

const engine::LayoutClass<ControlsDevWindow> controlsWindowClass{"ControlsDevWindow"};
const engine::LayoutClass<OffersDevWindow> offersWindowClass{"OffersDevWindow"};
const engine::LayoutClass<PlayerStatisticsDevWindow> statisticsWindowClass{"PlayerStatisticsDevWindow"};

const WindowSample controlsSample{"ControlsDevWindow", ControlsDevWindow::Show};
const WindowSample offersSample{"OffersDevWindow", OffersDevWindow::Show};
const WindowSample statisticsSample{"PlayerStatisticsDevWindow", PlayerStatisticsDevWindow::Show};

}  // namespace

void ControlsDevWindow::Show() {
    UIManager::Open<ControlsDevWindow>("ControlsDevWindow", /*closeOthers*/ true).Init();
}

void ControlsDevWindow::Init() {
    std::vector<engine::Dropdown::Option> options;
    for (const GamepadType& type : GamepadTypes) options.push_back({type.Name});
    _gamepadTypeDropdown->SetOptions(std::move(options));

    // Compares the Type of each row with the override. No override equals the empty Type of "Auto"
    // and gives index 0, while 5 gives index 2. A value that is in no row gives -1, which selects
    // nothing.
    const auto* chosen = std::ranges::find(GamepadTypes, ControlsSettings::OverrideDeviceType, &GamepadType::Type);
    const bool isKnown = chosen != std::end(GamepadTypes);
    _gamepadTypeDropdown->Set(isKnown ? static_cast<int>(chosen - GamepadTypes) : -1, /*notify*/ false);
}

void ControlsDevWindow::OnGamepadTypeChanged(int index) {
    // A negative index means no selection and leaves the override alone; it would also lie outside
    // the table.
    if (index >= 0) ControlsSettings::OverrideDeviceType = GamepadTypes[index].Type;
}

void OffersDevWindow::Show() {
    UIManager::Open<OffersDevWindow>("OffersDevWindow", /*closeOthers*/ true).UpdateFields();
}

void OffersDevWindow::UpdateFields() {
    if (!DeveloperProfile()) return;

    const Data::HintsData& hints = Grid::PLC->Hints();
    _lastElitePackTime->SetValue(hints.LastElitePackShowTime);
    SetNumber(_lastElitePackMatchesField, hints.LastElitePackMatchesPlayed);
    SetNumber(_nextDiscount50MatchesField, hints.MatchesCountToOfferDiscount50);
    SetNumber(_nextDiscount75MatchesField, hints.MatchesCountToOfferDiscount75);
}

void OffersDevWindow::OnSaveClicked() {
    // This order fixes the meaning of at(0), at(1) and at(2) below.
    const std::array fields{_lastElitePackMatchesField, _nextDiscount50MatchesField, _nextDiscount75MatchesField};
    const auto numbers = ReadNumbers(fields);
    // The fields are read before the profile is tested, so wrong entries are marked even when
    // nobody is logged in. Nothing has been changed up to this point.
    if (!numbers || !DeveloperProfile()) return;

    Data::HintsData& hints = Grid::PLC->Hints();
    hints.LastElitePackShowTime = _lastElitePackTime->Value();
    hints.LastElitePackMatchesPlayed = numbers->at(0);
    hints.MatchesCountToOfferDiscount50 = numbers->at(1);
    hints.MatchesCountToOfferDiscount75 = numbers->at(2);
    Grid::PLC->SaveChangedHints();
}

void OffersDevWindow::OnRemoveActiveOffersClicked() {
    if (!DeveloperProfile()) return;

    // Offers are kept in three places, the profile, the product catalogue and the hints, and all
    // are cleared here. Products whose time is 0 or less are left as they are.
    DeveloperProfile()->SpecialOffers.clear();
    for (Data::ProductInfo& product : Grid::Data().Products) {
        if (product.ExpirationTime > 0) product.ExpirationTime = 0;
    }
    Data::HintsData& hints = Grid::PLC->Hints();
    hints.Discounts.clear();
    hints.IAPDiscounts = {};
    hints.IAPPrices = {};
    // Profile and hints are saved by separate calls, and both were changed above.
    Grid::PLC->SavePlayerData();
    Grid::PLC->SaveChangedHints();
}

void PlayerStatisticsDevWindow::Show() {
    // Opening and resetting are the same step: both fill the form from the profile.
    UIManager::Open<PlayerStatisticsDevWindow>("PlayerStatisticsDevWindow", /*closeOthers*/ true).OnResetClicked();
}

void PlayerStatisticsDevWindow::OnResetClicked() {
    if (!DeveloperProfile()) return;

    // Needs at least ten fields in _counters, one for each entry of Counters; at() throws if the
    // layout supplies fewer.
    for (std::size_t i = 0; i < std::size(Counters); ++i)
        SetNumber(_counters.at(i), DeveloperProfile()->Statistics.*Counters[i]);
    UpdateStats();
}

void PlayerStatisticsDevWindow::OnSaveClicked() {
    const auto numbers = ReadNumbers(_counters);
    if (!numbers || !DeveloperProfile()) return;

    // ReadNumbers has returned one number per field in the same order, so index i means the same
    // counter as in OnResetClicked.
    for (std::size_t i = 0; i < std::size(Counters); ++i) DeveloperProfile()->Statistics.*Counters[i] = numbers->at(i);
    Grid::PLC->SavePlayerData();
    UpdateStats();
}

// Needs a profile, which both callers have tested. The sums come from the stored statistics and
// not from the fields, so typing changes nothing here until the form is saved.
void PlayerStatisticsDevWindow::UpdateStats() {
    const Data::PlayerStatistics& counters = DeveloperProfile()->Statistics;
    _playedRatedText->Set(std::to_string(counters.RatedMatchesPlayed()));
    _wonRatedText->Set(std::to_string(counters.RatedMatchesWon()));
    _playedTotalText->Set(std::to_string(counters.MatchesPlayed()));
    _wonTotalText->Set(std::to_string(counters.MatchesWon()));
}

}  // namespace UI::DevTools
