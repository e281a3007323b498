#include "ui/menus/dialogs/MatchDurationWindow.h"

#include <algorithm>
#include <span>

#include "core/session/Grid.h"
#include "data/rules/Entitlements.h"
#include "engine/ui/files/LayoutClass.h"
#include "match/referee/Judge.h"
#include "profile/controller/PlayerController.h"
#include "ui/framework/windows/UIManager.h"

namespace {

constexpr std::int32_t SetsCounts[] = {1, 3, 5};
constexpr std::int32_t GamesCounts[] = {2, 3, 4, 5, 6};

/// A setting that is not among the choices is changed to the first of them.
void OfferCounts(engine::Dropdown& dropdown, std::span<const std::int32_t> counts, std::int32_t& setting) {
    std::vector<engine::Dropdown::Option> options;
    for (const std::int32_t count : counts) options.push_back({.Text = std::to_string(count)});
    dropdown.SetOptions(std::move(options));

    if (std::ranges::count(counts, setting) == 0) setting = counts.front();
    dropdown.Set(static_cast<int>(std::ranges::find(counts, setting) - counts.begin()));
}

}  // namespace

const engine::LayoutClass<MatchDurationWindow> matchDurationWindowClass{"MatchDurationWindow"};

void MatchDurationWindow::ShowOrNot(std::function<void()> startMatch) {
    if (PlayerDataUtility::HasCustomMatchDuration(*Grid::PLC->PlayerData)) {
        Show(std::move(startMatch));
        return;
    }
    Grid::JDG->PlayTiebreakOnly = true;
    Grid::JDG->GamesInSet = Grid::JDG->TotalSets = 0;
    startMatch();
}

void MatchDurationWindow::Show(std::function<void()> startMatch) {
    auto& window = UIManager::Open<MatchDurationWindow>("MatchDurationWindow", /*closeOthers*/ true, "window != null");
    window._startMatch = std::move(startMatch);
}

void MatchDurationWindow::OnOpened() {
    Judge& judge = *Grid::JDG;
    (judge.PlayTiebreakOnly ? _tieBreakToggle : _fullMatchToggle)->Set(true);
    OfferCounts(*_setsCountDropdown, SetsCounts, judge.TotalSets);
    OfferCounts(*_gamesCountDropdown, GamesCounts, judge.GamesInSet);
    OnKindChanged();
}

void MatchDurationWindow::OnKindChanged() {
    _setsCountDropdown->SetInteractable(_fullMatchToggle->IsOn());
    _gamesCountDropdown->SetInteractable(_fullMatchToggle->IsOn());
}

void MatchDurationWindow::OnPlayClicked() {
    Judge& judge = *Grid::JDG;
    judge.PlayTiebreakOnly = _tieBreakToggle->IsOn();
    judge.TotalSets = SetsCounts[_setsCountDropdown->Index()];
    judge.GamesInSet = GamesCounts[_gamesCountDropdown->Index()];
    Close([start = std::exchange(_startMatch, nullptr)](UIWindow&) { start(); });
}
