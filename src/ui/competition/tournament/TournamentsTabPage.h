#pragma once

#include "ui/competition/tournament/TournamentViews.h"
#include "ui/framework/lists/ListView.h"
#include "ui/framework/tabs/TabPage.h"

namespace UI::League {

/// The league window's tab of tournaments. By the player's state it shows that they are locked, the ones that can be
/// entered, the rounds of the one that was, or that its time has run out.
class TournamentsTabPage : public TabPage {
public:
    /// For developers: lists also the tournaments that are not announced yet, or over.
    static inline bool ShowAllSchedule = false;

    /// Raised with the page that belongs into the window's left panel from now on, or with none.
    engine::Event<UIPage*> SidePageChosen;
    engine::Event<const LeagueFixtures&> RoundSelected;

    /// These two return none while nothing is selected.
    const Data::TournamentScheduleRecord* SelectedTournament() const;
    std::shared_ptr<LeagueFixtures> SelectedFixture() const;

    template <class V> static void Fields(V& v) {
        TabPage::Fields(v);
        v("_content", &TournamentsTabPage::_content);
        v("_lockedPage", &TournamentsTabPage::_lockedPage);
        v("_noTournamentPage", &TournamentsTabPage::_noTournamentPage);
        v("_activeTournamentPage", &TournamentsTabPage::_activeTournamentPage);
        v("_expiredPage", &TournamentsTabPage::_expiredPage);
        v("_lockedLabel", &TournamentsTabPage::_lockedLabel);
        v("_tournamentsList", &TournamentsTabPage::_tournamentsList);
        v("_fixturesList", &TournamentsTabPage::_fixturesList);
        v("_tournamentInfoView", &TournamentsTabPage::_tournamentInfoView);
        v("_matchInfoView", &TournamentsTabPage::_matchInfoView);
        v("OnTournamentSelectionChanged", &TournamentsTabPage::OnTournamentSelectionChanged);
        v("OnFixtureSelectionChanged", &TournamentsTabPage::OnFixtureSelectionChanged);
    }

private:
    void OnShow() override;
    void OnFrame() override;

    void UpdatePage();
    void ShowPages(UIPage& page, UIPage* sidePage);
    void ShowLockedPage();
    void ShowExpiredPage();
    void ShowNoTournamentPage();
    void ShowActiveTournamentPage();

    void OnTournamentSelectionChanged(const ListItemEventArgs& selected);
    void OnFixtureSelectionChanged(const ListItemEventArgs& selected);
    void OnJoinTournamentClicked();
    engine::Routine JoinTournamentRoutine(const Data::TournamentScheduleRecord* tournament);
    void OnStartMatchClicked();
    void OnWatchReplayClicked();

    engine::Ref<PageView> _content;
    engine::Ref<UIPage> _lockedPage, _noTournamentPage, _activeTournamentPage, _expiredPage;
    engine::Ref<engine::Text> _lockedLabel;
    engine::Ref<ListView> _tournamentsList, _fixturesList;
    engine::Ref<TournamentInfoView> _tournamentInfoView;
    engine::Ref<TournamentMatchInfoView> _matchInfoView;
};

}  // namespace UI::League
