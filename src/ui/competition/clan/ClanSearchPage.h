#pragma once

#include "competition/clan/ClanController.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/Dropdown.h"
#include "engine/ui/controls/Toggle.h"
#include "ui/framework/fields/TextFields.h"
#include "ui/framework/lists/ListView.h"
#include "ui/framework/tabs/PageView.h"
#include "ui/framework/tabs/TabPage.h"

namespace UI::Club {

class ClanInfoPage;

/// A list of clubs that the server sends. While it is empty it says why. A click on a row shows that club.
class ClanSummaryListView : public engine::Component {
public:
    using Request = ::Player::ClanController::ListTask;

    /// Shows the clubs that the request brings, in place of those that were asked for before.
    void Load(Request request);
    /// Empties the list and shows the text in its place.
    void ShowNote(const std::string& text);

    template <class V> static void Fields(V& v) {
        v("_list", &ClanSummaryListView::_list);
        v("_indicator", &ClanSummaryListView::_indicator);
        v("_emptyNote", &ClanSummaryListView::_emptyNote);
        v("_emptyText", &ClanSummaryListView::_emptyText);
        v("_clanInfoPage", &ClanSummaryListView::_clanInfoPage);
        v("OnClanClicked", &ClanSummaryListView::OnClanClicked);
    }

private:
    engine::Routine LoadRoutine(Request request);
    void OnClanClicked(const ListItemEventArgs& clicked);

    engine::Ref<ListView> _list;
    engine::Ref<engine::SceneObject> _indicator, _emptyNote;
    engine::Ref<engine::Text> _emptyText;
    engine::Ref<ClanInfoPage> _clanInfoPage;
    engine::Handle _loading;
};

/// Finds clubs by name, or by more than that once the player has opened the filters.
class ClanSearchPage : public UIPage {
public:
    /// Shows the page, without results, in place of whatever its host shows.
    void Show();

    bool IsAdvancedSearch() const { return _isAdvancedSearch; }
    void SetAdvancedSearch(bool isAdvanced);
    engine::Button& SearchButton() const { return *_searchButton; }

    template <class V> static void Fields(V& v) {
        v("_results", &ClanSearchPage::_results);
        v("_inputField", &ClanSearchPage::_inputField);
        v("_searchButton", &ClanSearchPage::_searchButton);
        v("_advancedSearchToggle", &ClanSearchPage::_advancedSearchToggle);
        v("_advancedSearchPanel", &ClanSearchPage::_advancedSearchPanel);
        v("_locationDropdown", &ClanSearchPage::_locationDropdown);
        v("_minRatingField", &ClanSearchPage::_minRatingField);
        v("_maxRatingField", &ClanSearchPage::_maxRatingField);
        v("_minMembersField", &ClanSearchPage::_minMembersField);
        v("_maxMembersField", &ClanSearchPage::_maxMembersField);
        v("_onlyClubsCanJoinToggle", &ClanSearchPage::_onlyClubsCanJoinToggle);
        v("OnSearchClicked", &ClanSearchPage::OnSearchClicked);
        v("OnAdvancedSearchToggled", &ClanSearchPage::SetAdvancedSearch);
    }

private:
    void OnEnable() override;
    void OnDisable() override { SetAdvancedSearch(false); }
    void OnSearchClicked();
    ::Player::ClanController::Filter ChosenFilter() const;

    engine::Ref<ClanSummaryListView> _results;
    engine::Ref<RTLInputField> _inputField;
    engine::Ref<engine::Button> _searchButton;
    engine::Ref<engine::Toggle> _advancedSearchToggle, _onlyClubsCanJoinToggle;
    engine::Ref<engine::SceneObject> _advancedSearchPanel;
    engine::Ref<engine::Dropdown> _locationDropdown;
    engine::Ref<engine::InputField> _minRatingField, _maxRatingField, _minMembersField, _maxMembersField;
    bool _isAdvancedSearch = false;
};

class SearchTabPage : public TabPage {
public:
    ClanSearchPage& SearchPage() const { return *_searchPage; }

    template <class V> static void Fields(V& v) {
        TabPage::Fields(v);
        v("_searchPage", &SearchTabPage::_searchPage);
    }

private:
    void OnShow() override { _searchPage->Show(); }

    engine::Ref<ClanSearchPage> _searchPage;
};

/// The hundred best clubs.
class TopClansTabPage : public TabPage {
public:
    template <class V> static void Fields(V& v) {
        TabPage::Fields(v);
        v("_leaderboard", &TopClansTabPage::_leaderboard);
        v("_leaderboardPage", &TopClansTabPage::_leaderboardPage);
    }

private:
    void OnShow() override;

    engine::Ref<ClanSummaryListView> _leaderboard;
    engine::Ref<UIPage> _leaderboardPage;
};

}  // namespace UI::Club
