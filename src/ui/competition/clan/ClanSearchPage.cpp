#include "ui/competition/clan/ClanSearchPage.h"

#include "core/runtime/AutobugAssertation.h"
#include "core/session/Grid.h"
#include "core/text/LocalizationManager.h"
#include "data/catalogue/GameConfig.h"
#include "engine/base/Strings.h"
#include "engine/ui/files/LayoutClass.h"
#include "profile/controller/PlayerController.h"
#include "ui/competition/clan/ClanInfoPage.h"

namespace UI::Club {
namespace {

/// A limit of the search; none for a field without a number.
std::int32_t ParseInputField(const engine::InputField& field) {
    return engine::ParseNumber<std::int32_t>(field.Get()).value_or(::Player::ClanController::Filter::NoBound);
}

}  // namespace

const engine::LayoutClass<ClanSummaryListView> clanSummaryListViewClass{"ClanSummaryListView"};
const engine::LayoutClass<ClanSearchPage> clanSearchPageClass{"ClanSearchPage"};
const engine::LayoutClass<SearchTabPage> searchTabPageClass{"SearchTabPage"};
const engine::LayoutClass<TopClansTabPage> topClansTabPageClass{"TopClansTabPage"};

void ClanSummaryListView::Load(Request request) {
    _loading.Stop();
    _loading = Start(LoadRoutine(std::move(request)));
}

engine::Routine ClanSummaryListView::LoadRoutine(Request request) {
    _list->SetData({});
    _emptyNote->SetActive(false);
    _indicator->SetActive(true);
    co_await request;

    _indicator->SetActive(false);
    if (!request->HasSucceeded()) {
        ShowNote(LocalizationManager::GetErrorDescription(request->ErrorCode()));
    } else if (request->Result().empty()) {
        ShowNote(LocalizationManager::Text("club.search.empty"));
    } else {
        _list->SetData(request->Result());
    }
}

void ClanSummaryListView::ShowNote(const std::string& text) {
    _loading.Stop();
    _indicator->SetActive(false);
    _list->SetData({});
    _emptyText->Set(text);
    _emptyNote->SetActive(true);
}

void ClanSummaryListView::OnClanClicked(const ListItemEventArgs& clicked) {
    AutobugAssertation::IsNotNull(clicked.Item, "Clicked item cannot be null");
    _clanInfoPage->Show(clicked.Data<Data::ClanSummary>());
}

void ClanSearchPage::Show() {
    Host()->Replace(*this);
    _results->ShowNote(LocalizationManager::Text("club.search.hint"));
}

void ClanSearchPage::OnEnable() {
    std::vector<engine::Dropdown::Option> places{{LocalizationManager::Text("club.search.anywhere"), {}}};
    for (const Data::LocationInfo* location : GameConfig::Locations())
        places.push_back({location->LocalizedName(), {}});
    _locationDropdown->SetOptions(std::move(places));
    if (_locationDropdown->Index() < 0) _locationDropdown->Set(0, /*notify*/ false);
    _searchButton->SetInteractable(true);
    SetAdvancedSearch(false);
    if (!Grid::PLC->IsJoinClanUnlocked()) _onlyClubsCanJoinToggle->Set(false);
}

void ClanSearchPage::SetAdvancedSearch(bool isAdvanced) {
    _isAdvancedSearch = isAdvanced;
    _advancedSearchToggle->Set(isAdvanced, /*notify*/ false);
    _advancedSearchPanel->SetActive(isAdvanced);
}

void ClanSearchPage::OnSearchClicked() {
    AutobugAssertation::IsTrue(IsActiveAndEnabled(), "ClanSearchPage is not active but clicked");
    _results->Load(Grid::CC().FindClansAsync(_inputField->OriginalText(), ChosenFilter()));
}

::Player::ClanController::Filter ClanSearchPage::ChosenFilter() const {
    if (!_isAdvancedSearch) return {};

    const int place = _locationDropdown->Index() - 1;
    return {.Location = place < 0 ? std::nullopt : std::optional(GameConfig::Locations().at(place)->Type),
            .MinRating = ParseInputField(*_minRatingField),
            .MaxRating = ParseInputField(*_maxRatingField),
            .MinMembers = ParseInputField(*_minMembersField),
            .MaxMembers = ParseInputField(*_maxMembersField),
            .OnlyJoinable = _onlyClubsCanJoinToggle->IsOn()};
}

void TopClansTabPage::OnShow() {
    if (!Grid::PLC->PlayerData) return;

    _leaderboardPage->Host()->Replace(*_leaderboardPage);
    _leaderboard->Load(Grid::CC().GetTopClansAsync());
}

}  // namespace UI::Club
